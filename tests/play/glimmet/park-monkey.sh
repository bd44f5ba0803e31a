# Random fingers on every step of the way, into the park and into the error scene, never leave the child stuck.
source "$(dirname "$0")/../park.bash"
DOOR=$(find_door)

# Random fingers seldom find the way on, so one more hammers at the buttons.
frames=12000
for ((at = 5; at < frames - 60; at += 47)); do
  tap $at $START
  tap $((at + 2)) $DOOR
  tap $((at + 4)) $HOME_BUTTON
  tap $((at + 18)) $HOME_BUTTON
  # On the title those open the page for parents; this closes it.
  tap $((at + 30)) 0.89 0.85
done >hammer.touches

# Had a navigation left touches off, the rounds would have ended there.
expect_rounds() {
  for ((at = 0; at < frames; at += 3000)); do
    expect "$1" $at $((at + 3000)) "$HUB"
    expect "$1" $at $((at + 3000)) "$2"
  done
  echo "$1: $(said "$1" 0 $frames | grep ^scene | uniq | grep -cxF "$2") rounds"
}

play --monkey 6 --touches hammer.touches --frames $frames --report 10 --log log.txt >park.txt
expect_rounds park.txt "$PARK"

install_copy
rm app/content/glimmet-scenes.zip
play_copy --monkey 3 --touches hammer.touches --frames $frames --report 10 --log log.txt >error.txt
expect_rounds error.txt "$ERROR"
