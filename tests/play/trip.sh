# Random fingers hurry the app from scene to scene. No frame on the way is empty, and a spinner turns on the
# covered screen while the large scene loads.
source "$(dirname "$0")/play.bash"

play --scene scenes/demo/trip --monkey 1 --frames 3000 --log log.txt
stops=$(sed -n 's/ is shown.*//p' log.txt | xargs)
[[ "$stops " =~ ^(Hills\ Wheel\ Meadow\ ){3,}(Hills\ (Wheel\ )?)?$ ]] || fail "the trip went: $stops"

film 400 --scene scenes/demo/trip --monkey 1 --log log.txt
grep -q "Meadow is shown" log.txt || fail "the film ends before the large scene is there"

# A fade changes the picture by a twentieth at most in a frame, so whatever else gets in between shows as a jump.
convert film/*.png -alpha off -scale '1x1!' -depth 8 rgb:- | od -An -v -tu1 -w3 | awk '
  NR > 1 { for (i = 1; i <= 3; ++i) if (($i - last[i]) ^ 2 > 12 ^ 2) { print "frame " NR " jumps to" $0; exit 1 } }
  { split($0, last) }' || fail "a fade is broken"

# For each frame: the colours of its left third, the colours of all, and its fingerprint.
paste -d' ' <(convert film/*.png -crop 64x120+0+0 -format '%k\n' info:) <(identify -format '%k %#\n' film/*.png) >frames.txt
story=$(awk '{ print ($1 > 1 ? "scene" : $2 > 1 ? "spinner" : "covered") }' frames.txt | uniq | xargs)
[[ $story =~ ^scene\ covered\ scene\ covered\ spinner\ (covered\ )?scene ]] || fail "the screen showed: $story"

# The wheel alone, without the percentage below it.
turns=$(convert $(awk '$1 == 1 && $2 > 1 { printf "film/%04d.png\n", NR }' frames.txt) \
  -crop 64x64+64+0 -format '%#\n' info: | sort -u | wc -l)
[ "$turns" -ge 8 ] || fail "the spinner showed only $turns pictures"
