# Stored values are there at the next start: after closing, after a new installation, and after kills.
source "$(dirname "$0")/play.bash"

visit() { play --scene scenes/demo/store --log log.txt "$@"; }
expect_log() { grep -qF "$1" log.txt || fail "the log lacks \"$1\": $(cat log.txt)"; }
reinstall() { rm -r data/zimble; }
file=data/zimble-shared/Wuppa/$(printf com.kippokippo.zimble | md5sum | cut -c1-32)/data/backup.dat

# A tap in the very last frame, long before a save is due.
printf '5 0 down 0.25 0.125\n' >last.touches
visit --frames 5 --touches last.touches --screenshot 4 first.png
expect_log "Storage test passed: False"
expect_log "Footnote: Kept on the external storage"
reinstall
visit --frames 2 --screenshot 2 second.png
expect_log "Guestbook: visit 2 taps 1 at -4.8 -4.5"
expect_log "Storage test passed: True"
expect_log "Storage passes deletedKeyTest: True"
expect_picture second.png 100

# Without the permission the file stays as it is, and catches up later.
echo '{"Permissions": {"android.permission.WRITE_EXTERNAL_STORAGE": "NotAsked"}}' >denied.json
cp "$file" before.dat
visit --frames 2 --settings denied.json
expect_log "Android Storage: Write permission not given"
expect_log "Footnote: Kept in the preferences only"
cmp -s "$file" before.dat || fail "the file was written without permission"
visit --frames 1
expect_log "Guestbook: visit 4 "

# Five fingers that tap without rest keep the app saving nearly all the time. Each start must find the last tap
# that the run before it logged, or the one that it was just storing.
for frame in $(seq 1 2 999); do
  for finger in 0 1 2 3 4; do echo "$frame $finger down 0.5 0.$finger"; done
  for finger in 0 1 2 3 4; do echo "$((frame + 1)) $finger up 0.5 0.$finger"; done
done >drumming.touches
taps() { sed -n 's/^Guestbook: visit [0-9]* taps \([0-9]*\) at .*/\1/p' log.txt; }
stored=0
for round in $(seq "${KILLS:-25}"); do
  : >log.txt
  "$ZIMBLE" --headless --scene scenes/demo/store --touches drumming.touches --log log.txt &
  app=$!
  until [ "$(taps | wc -l)" -gt $((round * 7 % 40)) ]; do
    kill -0 $app || fail "the app ended by itself: $(cat log.txt)"
    sleep 0.01
  done
  kill -KILL $app
  wait $app 2>/dev/null || true
  found=$(taps | sed -n 1p)
  [ "$found" = $stored ] || [ "$found" = $((stored + 1)) ] || fail "round $round found $found taps, not $stored"
  stored=$(taps | tail -n 1)
done
[ -z "$(find data -name '*.broken*')" ] || fail "a kill has broken a file"
