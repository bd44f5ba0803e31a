# Five random fingers do no harm, and the same seed plays the same.
source "$(dirname "$0")/play.bash"

for run in first second; do
  play --scene scenes/demo --monkey 1 --frames 3600 --screenshot 3600 $run.png --log $run.log
done
cmp first.png second.png || fail "the same seed ended in another picture"
