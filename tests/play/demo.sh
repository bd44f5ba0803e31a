# The demo scene answers scripted fingers.
source "$(dirname "$0")/play.bash"

play --scene scenes/demo --frames 75 --touches "$HERE/demo.touches" --screenshot 1 still.png --screenshot 75 sung.png
expect_picture still.png 100
expect_picture sung.png 100
! cmp -s still.png sung.png || fail "nothing moved"
