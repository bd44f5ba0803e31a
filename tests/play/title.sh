# Intro and title fill every kind of screen, and a touch anywhere on the title is answered with a sound.
source "$(dirname "$0")/park.bash"

while read -r device width height; do
  echo "{\"Width\": $width, \"Height\": $height}" >$device.json
  play --settings $device.json --frames 300 --screenshot 180 $device-intro.png --screenshot 300 $device-title.png \
    --log log.txt
  # Where a background ended, the camera's own blue would show.
  for scene in intro title; do
    corners=$(identify -format '%[hex:p{0,h-1}] %[hex:p{w-1,h-1}]' $device-$scene.png)
    [[ $corners != *9FE0E6* ]] || fail "the $scene does not fill the screen of a $device"
  done
done <<END
phone   780 360
tablet  512 384
monitor 860 360
END

# One after the other, each when the last has died away. The one on the start button stays down.
frame=0
for x in 0.02 0.14 0.26 0.38 0.5 0.62 0.74 0.86 0.98; do
  for y in 0.03 0.25 0.45 0.6 0.8 0.97; do
    # The parents' button has a play of its own.
    [ "$x $y" != "0.02 0.97" ] || continue
    frame=$((frame + 150))
    echo "$((frame - 1)) $((frame / 150)) down $x $y"
    [ "$x $y" = "$START" ] || echo "$frame $((frame / 150)) up $x $y"
  done
done >everywhere.touches
play --scene scenes/title --settings phone.json --touches everywhere.touches --frames $frame --report 150 \
  --log log.txt >everywhere.txt
answers() { said everywhere.txt $1 $1 | grep '^sound' | grep -cv title-music || true; }
for ((at = 150; at <= frame; at += 150)); do
  [ "$(answers $at)" = 1 ] || fail "no single answer to: $(grep "^$((at - 1)) " everywhere.touches)"
done
expect everywhere.txt $frame $frame "$TITLE"
