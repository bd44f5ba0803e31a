# What is wrong with the command line is said in one line, with status 2.
source "$(dirname "$0")/play.bash"

expect_problem() {
  local problem=$1 said status=0
  shift
  "$ZIMBLE" --headless "$@" 2>errors.txt || status=$?
  [ $status = 2 ] || fail "status $status for $*"
  # Libraries may add lines of their own, such as about a home that is not writable.
  said=$(grep -E '^(zimble|error|assertion|exception): ' errors.txt) || true
  [ "$said" = "zimble: $problem" ] || fail "$* said: $(cat errors.txt)"
}

printf '1 0 down 0.5 0.5\n3 0 down 0.5 0.5\n' >broken.touches
echo '{"Width": "wide"}' >broken.json
expect_problem 'there is no switch "--frame"; --help lists them all' --frame 5
expect_problem 'cannot read the touches in missing.touches' --touches missing.touches
expect_problem 'broken.touches, line 2: finger 0 is down already' --touches broken.touches
expect_problem '--scene: there is no scene "scenes/missing"' --scene scenes/missing
expect_problem '--log: cannot write missing/log.txt' --log missing/log.txt
expect_problem '--sound: cannot write missing/sound.wav' --sound missing/sound.wav
expect_problem '--log: cannot write /dev/full' --frames 9 --log /dev/full
expect_problem '--sound: cannot write /dev/full' --frames 9 --sound /dev/full
expect_problem '--settings: broken.json: Width: whole number expected' --settings broken.json
mkdir picture.png.new
expect_problem '--screenshot: "." is no file' --screenshot 1 .
expect_problem '--screenshot: cannot write picture.png' --frames 1 --screenshot 1 picture.png --log log.txt
