# Sourced by the plays of the title and of the way into the park. They write their touches, because there are many.
#
#   tap FRAME X Y [FINGER]        prints the lines of one tap
#   find_door                     prints X and Y of the park's door in the hub
#   said FILE FROM TO             prints what a --report says of these frames, without their numbers
#   expect FILE FROM TO PATTERN   fails unless one of these lines matches
source "$(dirname "${BASH_SOURCE[0]}")/play.bash"

START="0.5 0.25" HOME_BUTTON="0.06 0.9" ERROR_BUTTON="0.5 0.22"
TITLE="scene content/scenes/title.yaml"
HUB="scene content/scenes/hub.yaml"
PARK="scene content/scenes/glimmet/park.yaml"
ERROR="scene content/scenes/project/error.yaml"

tap() {
  echo "$1 ${4:-0} down $2 $3"
  echo "$(($1 + 1)) ${4:-0} up $2 $3"
}

find_door() {
  echo "where Doors/Glimmet" >door.play
  "$ZIMBLE" --headless --scene scenes/hub --play door.play --log log.txt | sed -E 's/.* at (\S+) \S+$/\1 0.4/'
}

said() {
  awk -v from="$2" -v to="$3" '$1 ~ /^[0-9]+$/ && $1 >= from && $1 <= to { sub(/^[0-9]+ /, ""); print }' "$1"
}

expect() {
  local lines
  lines=$(said "$1" "$2" "$3")
  grep -qxE -- "$4" <<<"$lines" || fail "$1, frames $2 to $3: no \"$4\" in: $(sort -u <<<"$lines")"
}

# Plays a copy of the app whose bundles may be broken, in the folder app/. It ends with errors in its log, but
# with nothing worse.
install_copy() {
  mkdir -p app
  [ -e app/zimble ] || ln "$ZIMBLE" app/zimble 2>/dev/null || cp "$ZIMBLE" app/zimble
  rm -rf app/content
  cp -r "$(dirname "$ZIMBLE")/content" app/content
}
play_copy() {
  local status=0
  app/zimble --headless "$@" || status=$?
  [ $status = 3 ] || fail "the app ended with status $status"
}
