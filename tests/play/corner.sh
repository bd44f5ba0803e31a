# A button in the corner is clear of the notch and big enough for a finger on every kind of screen.
source "$(dirname "$0")/play.bash"

# try NAME WIDTH HEIGHT DOTS_PER_INCH NOTCH: the notch takes so many pixels at the right
try() {
  local name=$1 width=$2 height=$3 dots=$4 notch=$5 size x y
  echo "{\"Width\": $width, \"Height\": $height, \"DotsPerInch\": $dots,
         \"SafeArea\": [0, 0, $((width - notch)), $height]}" >"$name.json"
  play --scene scenes/demo/playground --settings "$name.json" --frames 1 --screenshot 1 "$name.png"

  # The button's disc is all that has this colour at the top of the screen.
  IFS='x+' read -r size _ x y < <(convert "$name.png" -alpha off -crop "${width}x$((height * 3 / 10))+0+0" \
    -fill black +opaque '#ff7b6b' -format '%@\n' info:)
  local millimetres=$((size * 254 / dots / 10)) gap=$((width - notch - x - size))
  ((millimetres >= 15 && millimetres <= 25)) || fail "$name: the button measures $millimetres mm"
  ((gap > 0 && gap < size / 4)) || fail "$name: the button is $gap pixels from the notch"
  ((y > 0 && y < size / 4)) || fail "$name: the button is $y pixels from the top"

  awk "BEGIN { print 2, 0, \"down\", ($x + $size / 2) / $width, 1 - ($y + $size / 2) / $height }" >"$name.touches"
  play --scene scenes/demo/playground --settings "$name.json" --frames 120 --touches "$name.touches" --log "$name.log"
  grep -q "Figures is shown" "$name.log" || fail "$name: the button does not answer"
}

try phone 2340 1080 420 130
try tablet 2048 1536 320 0
try wide 3200 1200 260 160
