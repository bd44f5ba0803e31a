# Toys answer the right fingers, the one in front first.
source "$(dirname "$0")/play.bash"

play --scene scenes/demo/playground --frames 400 --touches "$HERE/playground.touches" --log log.txt \
  --screenshot 9 before.png --screenshot 11 squashed.png --screenshot 199 after.png --screenshot 400 moved.png
expect_picture before.png 100
! cmp -s before.png squashed.png || fail "a tapped toy does not move"
cmp -s before.png after.png || fail "tapped toys are not as they were before"
! cmp -s before.png moved.png || fail "dragged toys do not move"
diff - <(sed -n 's/ \[.*//; /^[A-Z][a-z]* is /p' log.txt) <<END || fail "the toys felt something else"
Playground is shown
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
Bear is tapped
Bear is held
Bear is tapped
Bear is held
Wheel is held
Bear is let go at -5.8 -4.2
Wheel is let go at 6.7 -0.6
END

# Random fingers do no harm, also when the scene goes while they hold its toys.
play --scene scenes/demo/playground --monkey 2 --frames 10000 --log monkey.txt
[ "$(grep -c "Playground is shown" monkey.txt)" -ge 2 ] || fail "the fingers never left the playground"
