# Random fingers from the start through every scene. They seldom find a door, a stop or the way home, so
# between their turns one finger takes these: that it always can shows that there is no dead end.
#
# For an hour of it, in an empty folder:  ZIMBLE=.../zimble MINUTES=60 SEED=5 bash .../monkey-tour.sh
source "$(dirname "$0")/../play.bash"
RANDOM=${SEED:-1}
# Seconds of a turn. With long ones a tour takes a quarter of an hour or more.
turn=3 tours=1
[ -z "${MINUTES:-}" ] || turn=20 tours=$(((MINUTES + 14) / 15))

monkey() {
  echo "monkey ${1:-$turn} seed $RANDOM avoiding HomeButton ${2:-}"
  echo "wait scene * within 20"
  for check in pieces blocks citizens vehicle; do echo "expect check $check"; done
}

# They find the way on by themselves, within two minutes.
monkey_while() {
  echo "wait $1 within 20"
  for ((try = 0; try < 60; ++try)); do echo "if $1" && monkey 2 && echo end; done
  echo "expect not $1"
}

go_home() {
  printf '%s\n' "wait 3" "wait scene *" "tap HomeButton" "wait 0.3" "tap HomeButton" "wait scene scenes/hub" \
    "wait volume title-music = 1" "expect check settings"
}

# visit DOOR SCENE WIDTH TURNS
visit() {
  monkey 2 Doors
  printf '%s\n' "tap Doors/$1" "wait scene scenes/$2"
  for ((i = 0; i < $4; ++i)); do
    (($3 == 0)) || echo "do view $(((i * $3 + RANDOM % $3) / $4))"
    monkey
  done
  go_home
}

# Wherever they have got to, this leads back to the road.
leave_stop() {
  printf '%s\n' "wait 6" "wait scene *" "if ExitButton" "tap ExitButton" "end" "wait scene scenes/kestrow/driving" \
    "name Car Vehicles/:VehicleController"
}

journey() {
  echo "tap Doors/Kestrow"
  for scene in map garage packing; do monkey_while "scene scenes/kestrow/$scene"; done
  monkey_while "driving DrivingController.State = GettingIn"
  for stop in 1 2; do
    monkey && monkey && leave_stop
    # Unless they have passed it.
    cat <<END
name Stop :PitStopSensor[$stop]
note Place Stop x
if Car x < Place - 8
  press 0.95,0.05
  wait Car x > Place - 5 within 200
  # Without braking, it may swing out of the hollow again.
  move to 0.03,0.05 in 0.05
  wait 1.5
  release
  wait Stop TouchArea.Enabled = true within 30
  wait Car still within 30
  # Above the vehicle, which would only honk, and on the half that is in view.
  if Car x < Place
    tap Stop@-0.8,2.2
  end
  if Car x >= Place
    tap Stop@0.8,2.2
  end
  wait ExitButton
END
    monkey $turn ExitButton && monkey && leave_stop
    echo end
  done
  monkey && leave_stop
  printf '%s\n' "name Destination Arrival" "press 0.95,0.05" \
    "wait Destination DestinationController.CurrentState = Park within 300" release
  monkey_while "scene scenes/kestrow/driving"
  go_home
}

{
  # On the title they may open the page for parents; the last tap closes it.
  monkey 5 StartButton
  printf '%s\n' "wait scene scenes/title within 20" "wait 1" "tap 0.89,0.85" "wait 1" "tap StartButton" "wait scene scenes/hub" \
    "wait volume title-music = 1" "do note-settings"
  for ((tour = 0; tour < tours; ++tour)); do
    visit Glimmet glimmet/park 200 12
    visit Quendle quendle/town 0 6
    visit Vimmel vimmel/terminal 112 8
    journey
  done
} >tour.play
play --play tour.play --report 120 --log log.txt >report.txt

awk '$2 == "scene" { seconds[$3] += 2 } END { for (scene in seconds) print seconds[scene], "s in", scene }' report.txt | sort -k4
for scene in park town terminal map garage packing driving wash fuel; do
  grep -q "scene .*/$scene.yaml" report.txt || fail "they never were in the scene $scene"
done
