# The parents' gate lets grown-ups through, and looks right on a tablet and a phone.
source "$(dirname "$0")/play.bash"

# Places are given as in the gate's template: in units of the canvas from the middle of the screen.
to_pixels() { awk "BEGIN { printf \"%d %d\", $width / 2 + $1 * $scale, $height / 2 - $2 * $scale }"; }

# tap_pixel FRAME X Y, from the top left
tap_pixel() {
  local place
  place=$(awk "BEGIN { print $2 / $width, 1 - $3 / $height }")
  printf '%s\n' "$1 0 down $place" "$(($1 + 2)) 0 up $place"
}
open_gate() { tap_pixel "$1" $(awk "BEGIN { print $notch + 130 * $scale, 130 * $scale }"); }

# press FRAME KEYS: one key in every fifth frame; "<" is backspace.
press() {
  local keypad="123456789 0<" i before
  for ((i = 0; i < ${#2}; ++i)); do
    before=${keypad%%"${2:i:1}"*}
    tap_pixel $(($1 + 5 * i)) $(to_pixels $((182 + ${#before} % 3 * 208)) $((349 - ${#before} / 3 * 202)))
  done
}

# alike "LEFT TOP RIGHT BOTTOM" PICTURE PICTURE: whether that part looks the same in both
alike() {
  local left top right bottom
  read -r left top right bottom <<<"$1"
  read -r left top right bottom <<<"$(to_pixels $left $top) $(to_pixels $right $bottom)"
  local part="$((right - left))x$((bottom - top))+$left+$top"
  compare -metric AE -fuzz 3% "$device-$2.png[$part]" "$device-$3.png[$part]" null: 2>/dev/null
}
year="-720 -130 0 -340" keypad="80 450 700 -360" middle="-100 200 100 0" corner="600 590 900 300"

colour() { convert "$device-empty.png" -alpha off -format "%[hex:p{$(to_pixels "$1" "$2" | tr ' ' ,)}]" info:; }
expect_colour() { [ "$(colour "$1" "$2")" = "$3" ] || fail "$device: $4 is $(colour "$1" "$2"), not $3"; }

while read -r device width height notch; do
  scale=$(awk "BEGIN { print ($width / 1920 < $height / 1200 ? $width / 1920 : $height / 1200) }")
  echo "{\"Width\": $width, \"Height\": $height, \"SafeArea\": [$notch, 0, $((width - notch)), $height]}" >$device.json
  {
    open_gate 5
    press 40 2020
    press 65 '<' # while it shakes
    press 120 1980
    open_gate 200
    press 240 '<1'
    tap_pixel 260 $(to_pixels 810 480)
  } >$device.touches
  play --scene scenes/demo/gate --settings $device.json --touches $device.touches --frames 300 --log $device.log \
    --screenshot 4 $device-before.png --screenshot 35 $device-empty.png --screenshot 60 $device-left.png \
    --screenshot 69 $device-right.png --screenshot 115 $device-cleared.png --screenshot 134 $device-198.png \
    --screenshot 195 $device-open.png --screenshot 235 $device-again.png --screenshot 300 $device-after.png

  diff - <(sed -n 's/ \[.*//; /^The gate /p' $device.log) <<END || fail "$device: the gate did something else"
The gate is shown with 0 digits
The gate stays shut for 2020
The gate opens for 1980
The gate is shown with 0 digits
The gate is cancelled
END
  ! alike "$year" left right || fail "$device: the digits do not shake"
  ! alike "$year" 198 empty || fail "$device: the digits are not shown"
  for picture in cleared again; do
    alike "$year" $picture empty || fail "$device: the year is not empty in $picture"
    alike "$keypad" $picture empty || fail "$device: the keypad is not as at first in $picture"
  done
  alike "$corner" open before || fail "$device: the gate stays when it is passed"
  ! alike "$middle" open before || fail "$device: the sun does not come"
  cmp -s $device-before.png $device-after.png || fail "$device: the gate stays when it is cancelled"

  expect_colour 182 432 4AA87A "the top of a key"
  expect_colour 110 421 F7F3E8 "the card at the corner of a key"
  expect_colour -360 -146 E4DCC8 "the border of the year"
  expect_colour -360 458 FFD166 "the window's frame"
  expect_colour -827 0 FFFFFF "the card's frame"
  expect_colour -380 130 5C6FB1 "the bear in the window"
  expect_colour -470 110 F7F3E8 "the card where the bear is cut off"
  expect_colour -760 -480 9DDFC0 "the lawn"
  [ "$(colour -870 -480)" != 9DDFC0 ] || fail "$device: the lawn is not cut off beside the card"
done <<END
tablet 1920 1200 0
phone 2400 1080 120
END

play --scene scenes/demo/gate --monkey 1 --frames 20000 --log monkey.log
grep -q "stays shut" monkey.log || fail "the random fingers never typed a year"
