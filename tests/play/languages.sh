# The app speaks the language of the machine, and its fonts have every letter of it.
source "$(dirname "$0")/park.bash"

unset ZIMBLE_LANGUAGE LC_ALL LC_MESSAGES LANGUAGE
echo '{"Width": 960, "Height": 600}' >small.json
while read -r locale text; do
  LANG=$locale.UTF-8 play --scene scenes/project/error --settings small.json --frames 30 --report 30 \
    --screenshot 30 $locale.png --log log.txt >$locale.txt
  expect $locale.txt 30 30 "text $text"
  # A letter that is drawn as a box is logged.
  ! grep -E '^(warning|error)' log.txt || fail "something is missing for $locale"
done <<END
pt_BR Algo deu errado. Tente de novo!
ja_JP うまくいきませんでした。もう一度お試しください。
zh_CN 出了点问题，请再试一次！
zh_TW 出了點問題，請再試一次！
nl_NL Something went wrong. Please try again!
END
