# When a bundle of the park is broken, the parents are told so in their language, and a button leads back.
source "$(dirname "$0")/../park.bash"
DOOR=$(find_door)

remove() { rm "$1"; }
cut_short() { truncate -s $(($(stat -c %s "$1") / 2)) "$1"; }
alter() { printf 'altered!' | dd of="$1" bs=1 seek=$(($(stat -c %s "$1") / 3)) conv=notrunc status=none; }
# A whole bundle, but not the one that it should be.
swap() { cp "$(ls app/content/glimmet-*.zip | grep -vF "$1")" "$1"; }

# Twice, for the second try must not hang on what the first one left.
for at in 0 540; do
  tap $((at + 10)) $DOOR
  tap $((at + 300)) $ERROR_BUTTON
done >back.touches

while read -r damage bundle language text; do
  install_copy
  $damage app/content/glimmet-$bundle.zip
  report=$damage-$bundle.txt
  ZIMBLE_LANGUAGE=$language play_copy --scene scenes/hub --touches back.touches --frames 1080 --report 270 \
    --log log.txt >$report
  for at in 0 540; do
    expect $report $((at + 270)) $((at + 270)) "$ERROR"
    expect $report $((at + 270)) $((at + 270)) "text $text"
    expect $report $((at + 540)) $((at + 540)) "$HUB"
    expect $report $((at + 540)) $((at + 540)) "sound title-music 1.00"
  done
done <<END
remove    resources en    Something went wrong. Please try again!
remove    scenes    de    Da ist etwas schiefgegangen. Bitte versuch es noch einmal!
cut_short resources pt-BR Algo deu errado. Tente de novo!
cut_short scenes    ja    うまくいきませんでした。もう一度お試しください。
alter     resources zh-TW 出了點問題，請再試一次！
alter     scenes    ru    Что-то пошло не так. Попробуйте ещё раз!
swap      resources fr    Quelque chose n’a pas marché. Réessayez !
swap      scenes    fi    Something went wrong. Please try again!
END
