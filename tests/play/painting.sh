# A finger's loop is one smooth line, a tap is a dot, and a photo with the logo goes to the pictures folder.
source "$(dirname "$0")/play.bash"
export HOME=$PWD/home

# The blue crayon, a loop in half a second, a tap, the photo button twice, the sponge. In pixels of the picture.
awk 'function finger(frame, does, x, y) { print frame, 0, does, x / 1920, 1 - y / 1200 }
     function tap(frame, x, y) { finger(frame, "down", x, y); finger(frame + 2, "up", x, y) }
     BEGIN {
       tap(1, 150, 695)
       for (i = 0; i <= 36; ++i) {
         angle = i / 30 * 6.2831853
         finger(4 + i, i == 0 ? "down" : i == 36 ? "up" : "move", 960 + 240 * cos(angle), 500 + 240 * sin(angle))
       }
       tap(42, 1400, 700)
       tap(46, 1660, 140); tap(52, 1660, 140)
       tap(170, 1660, 370)
     }' >painting.touches

# count_blue FILE DRAWING: the blue pixels where the drawing is white. Without a file, all pixels there.
count_blue() {
  local blue=(-size 1920x1200 xc:white)
  [ -z "$1" ] || blue=("$1" -alpha off -resize 1920x1200! -fuzz 3% -fill black +opaque '#5c6fb1' -fill white +opaque black)
  convert "${blue[@]}" \( -size 1920x1200 xc:black +antialias -fill white -draw "$2" \) -compose multiply -composite \
    -format '%[fx:round(mean * w * h)]' info:
}
expect_blue() { [ "$(count_blue "$1" "$2")" = "$(count_blue "" "$2")" ] || fail "$3"; }
ring() { echo "circle 960,500 960,$((500 + 239 + $1)) fill black circle 960,500 960,$((500 + 239 - $1))"; }

play --scene scenes/demo/painting --frames 175 --touches painting.touches --log log.txt \
  --screenshot 45 painted.png --screenshot 47 flash.png --screenshot 90 print.png --screenshot 175 wiped.png

expect_blue painted.png "$(ring 14)" "the loop has a notch or a gap"
expect_blue painted.png "circle 1400,700 1400,714" "the tap is no dot"
[ "$(count_blue painted.png "rectangle 400,0 1540,1200 fill black circle 1400,700 1400,719 circle 960,500 960,761
    fill white circle 960,500 960,717")" = 0 ] || fail "there is paint beside the loop and the dot"
[ "$(convert flash.png -format '%k %[fx:mean]' info:)" = "1 1" ] || fail "the flash does not cover the screen"
expect_picture print.png 100
[ "$(count_blue wiped.png "$(ring 22)")" = 0 ] || fail "the sponge left paint"

# expect_photo FOLDER
expect_photo() {
  local photos=("$1"/*)
  [[ ${photos[*]} =~ ^$1/[0-9]{4}-[0-9]{2}-[0-9]{2}-[0-9]{6}\.[0-9]{3}\.png$ ]] || fail "not one photo: ${photos[*]}"
  expect_blue "${photos[0]}" "$(ring 6)" "the loop is not on the photo"
  [ "$(count_blue "${photos[0]}" "rectangle 0,0 400,1200 rectangle 1540,0 1920,600")" = 0 ] ||
    fail "the tools are on the photo"
  # The logo's cream ground: 29 % of 1638 pixels wide, and 5 % away from the lower right corner.
  local logo
  logo=$(convert "${photos[0]}" -alpha off -fill black +opaque '#f7f3e8' -fill black -draw 'rectangle 0,0 1638,800
    rectangle 0,0 1050,1024' -format '%@' info:)
  [[ $logo =~ ^47[2-6]x1[34].\+108[0-3]\+82[6-9]$ ]] || fail "the logo is not in its corner, but at $logo"
}
expect_photo data/zimble-shared/Pictures
[ ! -e home/Pictures ] || fail "a play without a window wrote into the user's pictures"

# In a window, here one that nobody sees, it goes to the folder that the desktop names.
mkdir -p config
echo 'XDG_PICTURES_DIR="$HOME/Bilder"' >config/user-dirs.dirs
echo '{"Width": 480, "Height": 300}' >small.json
SDL_VIDEODRIVER=offscreen ALSOFT_DRIVERS=null "$ZIMBLE" --scene scenes/demo/painting --frames 48 \
  --touches painting.touches --settings small.json --log window.txt || fail "the app ended with status $?"
expect_photo home/Bilder
