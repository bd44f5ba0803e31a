# Toys answer the right fingers, the one in front first.
source "$(dirname "$0")/play.bash"

play --scene scenes/demo/playground --frames 260 --touches "$HERE/playground.touches" --log log.txt \
  --screenshot 9 before.png --screenshot 14 squashed.png --screenshot 199 after.png --screenshot 260 moved.png
expect_picture before.png 100
! cmp -s before.png squashed.png || fail "a tapped toy does not move"
cmp -s before.png after.png || fail "tapped toys are not as they were before"
! cmp -s before.png moved.png || fail "dragged toys do not move"
diff - <(sed -n 's/ \[.*//; /^[A-Z][a-z]* is /p' log.txt) <<END || fail "the toys felt something else"
Cloud is held
Cloud is tapped
Sun is held
Sun is tapped
Sun is held
Sun is tapped
Sun is held
Sun is tapped
Cloud is held
Cloud is tapped
Bear is held
Wheel is held
Bear is let go at -3.8 -3.8
Wheel is let go at 6.7 -1.0
END
