# Sourced by the plays: each NAME.sh in this folder plays the app, all but one without a window, and says
# what it expects.
# CTest runs them (`./test --play`), each in an empty folder of its own and as if newly installed.
#
#   play [ARGUMENT...]            plays the app; fails unless it ends with status 0
#   expect_picture FILE [COUNT]   fails unless the picture has at least COUNT colours (else 8)
#   film COUNT [ARGUMENT...]      plays so many frames on a screen of 192 x 120, and saves all: film/0001.png ...
#
# A play's own files, such as recorded touches, lie beside it: $HERE/NAME.touches
set -euo pipefail
# In many languages awk would write numbers with a comma. The app's own language is in ZIMBLE_LANGUAGE.
export LC_ALL=C.UTF-8
HERE=$(cd "$(dirname "${BASH_SOURCE[0]}")" && pwd)
export XDG_DATA_HOME=$PWD/data XDG_CONFIG_HOME=$PWD/config

fail() {
  echo "FAILED: $*" >&2
  exit 1
}

play() {
  echo "zimble --headless $*"
  local status=0
  "$ZIMBLE" --headless "$@" || status=$?
  [ $status = 0 ] || fail "the app ended with status $status"
}

expect_picture() {
  [ -s "$1" ] || fail "there is no picture $1"
  local colours
  colours=$(identify -format %k "$1")
  [ "$colours" -ge "${2:-8}" ] || fail "$1 is nearly empty: $colours colours"
}

film() {
  local count=$1 frame screenshots=()
  shift
  mkdir film
  echo '{"Width": 192, "Height": 120}' >film/device.json
  for frame in $(seq -f %04g "$count"); do screenshots+=(--screenshot "$frame" "film/$frame.png"); done
  echo "filming $count frames of $*"
  play --settings film/device.json --frames "$count" "$@" "${screenshots[@]}" >/dev/null
}
