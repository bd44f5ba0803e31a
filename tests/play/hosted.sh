# A hosted park is downloaded once and then opens without a network. What is damaged heals, or leads to the error
# scene and from there back to the hub.
source "$(dirname "$0")/park.bash"
DOOR=$(find_door)

# play_hosted HOST STATUS SCENE: plays with a host in that condition, and writes report.txt.
play_hosted() {
  echo "$3 with the host $1"
  local status=0
  "$HERE/../../tools/bundlehost/play.sh" "$(dirname "$ZIMBLE")" "$PWD/hosted" 0 "$1" --headless --scene "$3" \
    --touches taps.touches --frames 760 --report 5 --log log.txt >report.txt || status=$?
  [ $status = "$2" ] || fail "the app ended with status $status: $(cat log.txt)"
}
expect_park() {
  tap 10 $DOOR >taps.touches
  play_hosted "$1" 0 scenes/hub
  expect report.txt 760 760 "$PARK"
}
expect_error() {
  (tap 10 $DOOR && tap 330 $ERROR_BUTTON) >taps.touches
  play_hosted "$1" 3 scenes/hub
  expect report.txt 320 320 "$ERROR"
  expect report.txt 760 760 "$HUB"
}
# Those of the park.
expect_downloads() {
  [ "$(grep -c 'Download asset bundle.*glimmet' log.txt)" = "$1" ] || fail "not $1 downloads: $(cat log.txt)"
}
damage_cache() { printf 'damaged!' | dd of="$(find data -type f -path "*/glimmet-$1*")" bs=1 seek=3000 conv=notrunc status=none; }

expect_error altered
[ ! -e hosted/app/content/glimmet-resources.zip ] || fail "the park ships with the app"

expect_park good
expect_downloads 2
for percentage in '1[0-9]' '2[0-9]' '4[0-9]' '5[0-9]'; do expect report.txt 1 760 "text $percentage%"; done
expect report.txt 1 760 "sound.*spinner-loop.*"

expect_park offline
expect_downloads 0

damage_cache resources
expect_park good
expect_downloads 1

damage_cache scenes
expect_error cut-off

# The downloader brings what is missing now.
tap 10 0.33 0.25 >taps.touches
play_hosted good 0 scenes/demo/downloads
expect report.txt 5 5 "text Glimmet: Unknown, 0 %"
expect report.txt 760 760 "text Glimmet: Complete, 100 %"
expect_downloads 1
