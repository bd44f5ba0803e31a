# A tap turns a figure from idle to its hit, with a sound. The chick goes back to idle; the egg, of several
# layers, moves evenly and stops on its last picture.
source "$(dirname "$0")/play.bash"

film 220 --scene scenes/demo/figures --touches "$HERE/figures.touches" --sound sound.wav

# pictures PART FIRST LAST: a fingerprint of that part of the screen for each of these frames
pictures() { convert $(seq -f film/%04g.png "$2" "$3") -crop "$1" -format '%#\n' info:; }
egg=96x120+96+0 chick=96x120+0+0 above_chick=96x50+0+0

# 1.25 seconds of 24 pictures, the first one in the frame of the tap.
shown=$(pictures $egg 21 220 | uniq -c | awk '{ print $1 }' | xargs)
[[ $shown =~ ^([123]\ ){29}1[23][0-9]$ ]] || fail "the egg's pictures were shown for so many frames: $shown"

[ "$(pictures $above_chick 1 120 | uniq | wc -l)" = 1 ] || fail "the chick hops without a tap"
[ "$(pictures $above_chick 121 180 | uniq | wc -l)" -ge 6 ] || fail "the chick does not hop"
[ "$(pictures $above_chick 183 220 | uniq | wc -l)" = 1 ] || fail "the chick does not come to rest"
[ "$(pictures $chick 183 220 | uniq | wc -l)" -ge 3 ] || fail "the chick is not idle again"

# peak FROM TO: the loudest sample between these seconds, in percent
peak() { sox sound.wav -n trim "$1" ="$2" stat 2>&1 | awk '/^Maximum amplitude/ { print int($3 * 100) }'; }
[ "$(peak 0 0.3)" = 0 ] && [ "$(peak 1.5 1.95)" = 0 ] || fail "something sounds without a tap"
[ "$(peak 0.85 1.2)" -ge 5 ] || fail "the egg's later sound is missing"
[ "$(peak 2 2.1)" -ge 5 ] || fail "the chick does not answer at once"
