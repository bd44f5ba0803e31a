# The app goes from its start to the title: by waiting, and by a touch at any moment. Escape ends it.
source "$(dirname "$0")/park.bash"

INTRO="scene content/scenes/intro.yaml"

play --frames 330 --report 10 --screenshot 170 intro.png --screenshot 330 title.png --log log.txt >waited.txt
expect waited.txt 10 10 "sound brand-intro 1.00"
expect waited.txt 180 180 "$INTRO"
expect waited.txt 330 330 "$TITLE"
expect waited.txt 330 330 "sound title-music 1.00"
expect_picture intro.png 100
expect_picture title.png 100

# Every frame while the intro comes and as it ends, and some in between. In the sky, where it opens nothing.
for frame in $(seq 1 10) 40 100 160 $(seq 183 191) 205 215 225 250; do
  tap $frame 0.03 0.6 >tap.touches
  play --touches tap.touches --frames 330 --report 10 --log log.txt >touched.txt
  expect touched.txt 330 330 "$TITLE"
  expect touched.txt 330 330 "sound title-music 1.00"
  # The first few come before the intro is there.
  [ $frame -lt 10 ] || expect touched.txt $((frame + 40)) $((frame + 50)) "$TITLE"
done

# A finger that skips the intro and rests where the start button will be does not press that.
printf '20 0 down %s\n150 0 up %s\n' "$START" "$START" >held.touches
play --touches held.touches --frames 300 --report 300 --log log.txt >held.txt
expect held.txt 300 300 "$TITLE"

for frame in 1 2 3 4 5 6 100 200 215 230 300; do
  echo "$frame back" >back.touches
  play --touches back.touches --frames 400 --report 1 --log log.txt >back.txt
  expect back.txt $frame $frame "objects .*"
  [ -z "$(said back.txt $((frame + 1)) 400)" ] || fail "Escape in frame $frame does not end the app"
done

# Accounts of services and containers may not write at home.
(unset XDG_DATA_HOME && HOME=/proc play --frames 30)
