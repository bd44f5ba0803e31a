# After a real crash the next start reports it, once.
source "$(dirname "$0")/play.bash"

events=data/zimble/events.jsonl
ulimit -c 0
"$ZIMBLE" --headless --log log.txt &
app=$!
trap 'kill $app 2>/dev/null || true' EXIT
until grep -qs '"App Started"' $events; do
  kill -0 $app || fail "the app has ended by itself"
  sleep 0.1
done
kill -SEGV $app
wait $app && fail "the app has survived"
trap - EXIT

for launch in 2 3; do play --frames 5 --log log.txt; done
[ "$(grep -c '"App Crashed"' $events)" = 1 ] || fail "not one crash event in: $(cut -c1-40 $events)"
grep -q '"App Name":"ZimbleGooglePlay".*"Exception Type":"SIGSEGV".*zimble(' $events || fail "the event tells too little"
grep -q '"App Started".*"count":3' $events || fail "a launch was not counted"
