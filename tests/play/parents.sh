# The parents' button opens their page, behind which the title is silent and deaf until the page is closed.
source "$(dirname "$0")/park.bash"

{
  tap 60 0.05 0.92
  tap 100 $START
  tap 200 0.89 0.85
  tap 260 $START
} >parents.touches
ZIMBLE_LANGUAGE=de play --scene scenes/title --touches parents.touches --frames 400 --report 10 --log log.txt >parents.txt
expect parents.txt 190 190 "$TITLE"
expect parents.txt 190 190 ".*Für Eltern.*"
! said parents.txt 70 210 | grep -q '^sound' || fail "the title is heard behind the page"
expect parents.txt 250 250 "sound.*title-music.*"
expect parents.txt 270 270 "sound.*start-button.*"
