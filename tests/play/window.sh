# The one play with a window, on a screen of its own and with a file for a sound card. The app reaches the title,
# is silent while its window is away, sounds again when that is back, and ends with Escape. What the mouse holds
# stays where it is when another window gets the focus.
source "$(dirname "$0")/play.bash"

# A slow machine has two minutes for each step.
wait_until() {
  local end=$((SECONDS + 120))
  until "$@"; do
    kill -0 $app 2>/dev/null || fail "the app ended before: $*"
    ((SECONDS < end)) || fail "two minutes did not suffice for: $*"
    sleep 0.1
  done
}
recorded() { stat -c %s sound.wav; }
# Whether a second has been played since that much was recorded, and the last of it is loud enough to hear.
sounds_after() {
  [ "$(recorded)" -gt $(($1 + 200000)) ] &&
    tail -c 40000 sound.wav | od -An -v -td2 | awk '{ for (i = 1; i <= NF; i++) loud += $i > 300 } END { exit !loud }'
}
is_silent() {
  local before
  before=$(recorded)
  sleep 1
  [ "$(recorded)" = "$before" ]
}

printf 'drivers=wave\nsample-type=int16\n[wave]\nfile=sound.wav\n' >sound.conf
echo '{"Width": 480, "Height": 300}' >small.json
: >log.txt

# Without -noreset the screen starts anew when its last window has gone, and may refuse the next program.
exec 3< <(exec Xvfb -displayfd 1 -screen 0 640x480x24 -nolisten tcp -noreset 2>screen.txt)
screen=$!
trap 'kill $screen ${app:-} 2>/dev/null || true' EXIT
read -r display <&3 || fail "there is no screen: $(cat screen.txt)"
export DISPLAY=:$display

# With a window, the desktop's own libraries leak. The other plays look for leaks.
export ASAN_OPTIONS=${ASAN_OPTIONS:-}:detect_leaks=0
SDL_VIDEODRIVER=x11 ALSOFT_CONF=sound.conf "$ZIMBLE" --settings small.json --log log.txt --report 10 >report.txt &
app=$!
wait_until grep -q 'sound title-music' report.txt
wait_until sounds_after "$(recorded)"
window=$(xdotool search --name '^Zimble$')

xdotool windowunmap "$window"
wait_until grep -q '"App Exit".*"Scene":".*title' data/zimble/events.jsonl
wait_until is_silent
xdotool windowmap --sync "$window"
# After a pause the file is written from its beginning, so it takes a while to grow again.
wait_until sounds_after "$(recorded)"

# A window is deaf for a moment after it got the keyboard.
xdotool windowfocus --sync "$window"
for ((presses = 0; presses < 240; ++presses)); do
  kill -0 $app 2>/dev/null || break
  xdotool key Escape
  sleep 0.5
done
! kill -0 $app 2>/dev/null || fail "Escape does not end the app"
wait $app || fail "the app ended with status $?"
app=

convert -size 60x60 xc:white other.png
display -title Other -geometry +0+0 other.png &
other=$!
trap 'kill $screen $other ${app:-} 2>/dev/null || true' EXIT
SDL_VIDEODRIVER=x11 ALSOFT_DRIVERS=null "$ZIMBLE" --scene scenes/demo/playground --settings small.json --frames 3600 --log held.txt &
app=$!
wait_until grep -qs 'The first picture is shown' held.txt
bear_is_held() { [ "$(grep -c 'Bear is held' held.txt)" = "$1" ]; }
window=$(xdotool search --name '^Zimble$')
xdotool windowfocus --sync "$window" mousemove --window "$window" 153 222 mousedown 1
wait_until bear_is_held 1
xdotool windowfocus --sync "$(xdotool search --name '^Other$')" mousemove 30 30 mouseup 1
xdotool mousemove --window "$window" 153 222 mousedown 1
wait_until bear_is_held 2
! grep -q 'Bear is let go' held.txt || fail "the bear hung on the mouse"
kill $app
wait $app || true

# It can fill the display, even one like this that has no window manager.
fills_display() { xdotool search --name '^Zimble$' getwindowgeometry 2>/dev/null | grep -q 'Geometry: 640x480'; }
SDL_VIDEODRIVER=x11 ALSOFT_DRIVERS=null "$ZIMBLE" --settings small.json --full-screen --frames 600 &
app=$!
wait_until fills_display
