# Flip books made from pictures play, are loaded when they are needed, and load again after they were freed.
source "$(dirname "$0")/play.bash"

play --scene scenes/demo/flip-books --frames 290 --touches "$HERE/flip-books.touches" --log log.txt \
  --screenshot 5 eggs.png --screenshot 112 hatching.png --screenshot 190 closed.png --screenshot 290 again.png
diff - <(sed -n 's/ \[.*//; /^[A-Z][a-z]* has /p' log.txt) <<END || fail "the eggs did something else"
Left has hatched
Middle has hatched
Left has closed
Middle has closed
Right has hatched
END

# Which of the three places show a chick's beak.
chicks() {
  convert "$1" -alpha off -crop 100%x50%+0+600 +repage -fill black +opaque '#ff7b6b' -fill white -opaque '#ff7b6b' \
    -crop 3x1@ -format '%[fx:maxima]' info:
}
for expected in eggs:000 hatching:110 closed:000 again:001; do
  picture=${expected%:*}.png
  [ "$(chicks "$picture")" = "${expected#*:}" ] || fail "$picture has chicks at $(chicks "$picture")"
done

play --scene scenes/demo/flip-books --monkey 1 --frames 3000 --log monkey.txt
