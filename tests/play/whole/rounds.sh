# Rounds through all playsets leave nothing behind, and each playset gives the settings back.
source "$(dirname "$0")/../play.bash"

ROUND='
do same-chance
for Playset in Glimmet Quendle Vimmel Kestrow
  tap Doors/$Playset
  wait not Doors
  wait scene *
  # The journey is broken off on the road.
  if scene scenes/kestrow/map
    wait Tazzle TazzleController.State = Idle
    tap MiddleSpot
    wait sound idle-loop
    wait 1.5
    tap 0.5,0.32
    wait scene scenes/kestrow/packing
    tap ContinueButton
    wait scene scenes/kestrow/driving
    tap Driver
    tap Suitcase
    wait 1.5
  end
  monkey 2 avoiding HomeButton
  tap HomeButton
  wait 0.3
  tap HomeButton
  wait scene scenes/hub
  wait volume title-music = 1
  expect check settings
end'

cat >rounds.play <<END
start scenes/hub
wait volume title-music = 1
do note-settings
do keep-no-log
repeat 4 $ROUND
end
do note-footprint
repeat 6 $ROUND
end
# A pool may have grown, but not each time. What leaks does.
if not check footprint 2
  do note-footprint
  repeat 6 $ROUND
  end
  if not check footprint 2
    do note-footprint
    repeat 6 $ROUND
    end
    expect check footprint 2
  end
end
END
# Freed blocks in the heap's cache would count as used.
GLIBC_TUNABLES=glibc.malloc.tcache_count=0 play --play rounds.play
