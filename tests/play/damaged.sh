# A damaged installation ends the app at once, with one line that names the file. A sound one says nothing.
source "$(dirname "$0")/park.bash"

# expect_refusal WHAT-IS-WRONG [FILE [ARGUMENT...]]
expect_refusal() {
  local status=0
  app/zimble --headless --frames 300 "${@:3}" 2>errors.txt || status=$?
  [ $status = 5 ] && [ "$(wc -l <errors.txt)" = 1 ] && grep -q "content/${2:-built-in.zip}" errors.txt ||
    fail "$1: status $status, and it said: $(cat errors.txt)"
}

install_copy
echo altered >>app/content/developers.zip
expect_refusal "altered scenes for developers" developers.zip --scene scenes/demo
rm app/content/developers.zip
app/zimble --headless --frames 300 2>errors.txt || fail "it needs the developers' scenes"
[ ! -s errors.txt ] || fail "a normal run said: $(cat errors.txt)"

file=app/content/built-in.zip
cp $file whole.zip
for tenth in 0 3 6; do
  cp whole.zip $file
  printf 'altered!' | dd of=$file bs=1 seek=$(($(stat -c %s $file) * tenth / 10 + 200)) conv=notrunc status=none
  expect_refusal "altered at $tenth tenths"
done
: >$file
expect_refusal empty
rm -r app/content
expect_refusal missing
