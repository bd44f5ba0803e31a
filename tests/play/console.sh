# A long hold on the title brings up the developer's console, a tap on the console does not start the park, and
# the next start reports the crash that it can provoke.
source "$(dirname "$0")/park.bash"

# One pixel to a unit of the GUI. at FRAME X Y taps so many from the top left.
echo '{"Width": 1000, "Height": 600, "DotsPerInch": 100}' >device.json
at() { tap $1 $(awk "BEGIN { print $2 / 1000, 1 - $3 / 600 }"); }
open_console() {
  echo "2 0 down 0.002 0.998"
  echo "1210 0 up 0.002 0.998"
  at 1215 5 5
  at 1220 820 25 # Full
}
# page FRAME NUMBER
page() {
  at $1 150 25
  at $(($1 + 5)) 150 $((58 + 32 * $2))
}

{
  open_console
  tap 1230 $START
  page 1240 2
  at 1250 690 65 # Write to file
  at 1390 960 25 # Close
  tap 1400 $START
} >console.touches
play --scene scenes/title --settings device.json --touches console.touches --frames 1700 --report 10 \
  --screenshot 1260 console.png --log log.txt >report.txt
expect report.txt 1390 1390 "$TITLE"
if said report.txt 1700 1700 | grep -qx "$TITLE"; then fail "the title does not answer after the console"; fi
grep -q "DevUI: Added Page: Crash Test" data/*/exportedConsole.txt || fail "the console's lines were not written"
light=$(convert console.png -alpha off -format '%[fx:round(mean * 100)]' info:)
((light > 3 && light < 25)) || fail "the picture does not show the console"

{
  open_console
  page 1230 4
  at 1240 150 210 # Stack Overflow
} >crash.touches
ulimit -c 0 -s 8192
"$ZIMBLE" --headless --settings device.json --touches crash.touches --frames 1260 --log log.txt &&
  fail "the app has survived"
play --frames 5 --log log.txt
grep -q '"App Crashed".*SIGSEGV' data/zimble/events.jsonl || fail "the crash was not reported"
