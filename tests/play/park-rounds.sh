# Seventy times from the hub into the park and home again: with music each time, and nothing is left over.
source "$(dirname "$0")/park.bash"
DOOR=$(find_door)

rounds=70 length=660
for ((round = 1; round <= rounds; ++round)); do
  at=$((round * length))
  tap $((at + 10)) $DOOR
  tap $((at + 400)) 0.285 0.21  # the cat
  tap $((at + 405)) 0.95 0.05  # a flower
  tap $((at + 410)) 0.5 0.75   # a balloon
  tap $((at + 450)) $HOME_BUTTON
  tap $((at + 470)) $HOME_BUTTON
done >rounds.touches
# Freed blocks in the heap's cache would count as used.
GLIBC_TUNABLES=glibc.malloc.tcache_count=0 \
  play --scene scenes/hub --touches rounds.touches --frames $(((rounds + 1) * length)) --report 10 --log log.txt >report.txt

awk -v size=$length '{ print >("round-" int(($1 - 1) / size) ".txt") }' report.txt
for ((round = 1; round <= rounds; ++round)); do
  at=$((round * length)) report=round-$round.txt
  expect $report $at $((at + 400)) "text 100%"
  expect $report $((at + 440)) $((at + 440)) "$PARK"
  expect $report $((at + 440)) $((at + 440)) "sound music 1.00"
  expect $report $((at + 440)) $((at + 440)) "sound cat-yawn 1.00"
  expect $report $((at + length)) $((at + length)) "$HUB"
  [ "$(said $report $((at + length)) $((at + length)) | grep sound)" = "sound title-music 1.00" ] ||
    fail "after round $round, the hub's music is not all that is heard"
done

after() { said "round-$1.txt" $((($1 + 1) * length)) $((($1 + 1) * length)) | sed -n "s/^$2 //p"; }
for fact in objects assets memory; do
  echo "$fact after round 2: $(after 2 $fact), after round $rounds: $(after $rounds $fact)"
done
for fact in objects assets; do
  [ "$(after $rounds $fact)" = "$(after 2 $fact)" ] || fail "$fact are left over"
done
# The console keeps the newest messages, and is full after some 50 rounds. The heap rounds its blocks differently
# each time. This is about 200 bytes a round.
(($(after $rounds memory) - $(after 60 memory) < 4 * 1024)) || fail "memory is left over"
