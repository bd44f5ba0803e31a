# Shared by `run`, `test` and `bench`, which source it. Installs missing packages and builds.
#
#   JOBS=4          uses four cores instead of all that the memory is enough for
#   DEBUG=1         builds for a debugger, in build/debug; the same as KIND=debug
#   KIND=sanitized  builds with AddressSanitizer and UndefinedBehaviorSanitizer
#   KIND=threads    builds with ThreadSanitizer
#   STRICT=1        takes the compiler's warnings for errors
set -euo pipefail

# In somebody else's closed home there is no way to the full path, which check_owner tells.
COMMAND=(bash "$(readlink -f "$0" || true)" "$@")
TOP=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd -P)
# To CMake or ccache these mean something else.
case $TOP in
  *[][\;:\"\\\$\#\*\?\|\<\>]*)
    echo "Zimble cannot be built in \"$TOP\": none of [ ] ; : \" \\ \$ # * ? | < > may stand in the path." >&2
    exit 1
    ;;
esac
KIND=${KIND:-${DEBUG:+debug}}
KIND=${KIND:-release}
BUILD=$TOP/build/$KIND

# Classes register themselves before main(), so the order of that is checked as well.
# LeakSanitizer misreads the thread-local storage of the graphics driver now and then, and crashes on it.
export ASAN_OPTIONS=${ASAN_OPTIONS:-check_initialization_order=1:detect_stack_use_after_return=1:intercept_tls_get_addr=0}
export LSAN_OPTIONS=${LSAN_OPTIONS:-print_suppressions=0:suppressions=\"$TOP/tools/leaks.txt\"}
export UBSAN_OPTIONS=${UBSAN_OPTIONS:-print_stacktrace=1}
export TSAN_OPTIONS=${TSAN_OPTIONS:-suppressions=\"$TOP/tools/races.txt\"}

install_packages() {
  local wanted installed missing
  wanted=$(grep -v '^#' "$TOP/tools/packages.txt" | sort -u)
  installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' $wanted 2>/dev/null | sed -n 's/^installed //p') || true
  missing=$(comm -23 <(echo "$wanted") <(sort -u <<<"$installed") | xargs)
  [ -n "$missing" ] || return 0

  echo "Zimble needs these Debian packages, which are missing: $missing" >&2
  local rights=""
  if [ "$EUID" != 0 ]; then
    rights=sudo
    echo "Installing them takes an administrator's password." >&2
    # Whoever is refused is asked once, not by each command.
    if ! command -v sudo >/dev/null || ! sudo true; then
      echo "Please install them as root: su -c 'apt-get update; apt-get install $missing'" >&2
      exit 1
    fi
  fi
  if ! install_as_root $missing >&2; then
    echo "Could not install them; apt-get tells above why. Without a network it cannot fetch them." >&2
    exit 1
  fi
}
install_as_root() {
  run_apt update || true  # Without new lists the old ones may do.
  run_apt install -y --no-install-recommends "$@"
}
# apt-get itself waits for dpkg's lock alone, not for those of the lists and the archives.
run_apt() {
  local said end=$((SECONDS + 300))
  until said=$($rights env DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=300 "$@" 2>&1 >&3); do
    if [[ $said != */lock* ]] || ((SECONDS > end)); then
      echo "$said"
      return 1
    fi
    echo "Waiting for another program that installs packages."
    sleep 10
  done 3>&1
  [ -z "$said" ] || echo "$said"
}

# Who may not write here starts what the folder's owner has built.
check_owner() {
  local builder
  if [ ! -w "$TOP" ]; then
    [ "$*" != app ] || [ ! -x "$BUILD/zimble" ] || return 0
    echo "Zimble cannot be built or tested in \"$TOP\", where you may not write. A copy of the folder can be yours." >&2
    exit 1
  fi
  # Root's own folder for tools/try-debian may stay. A link that leads nowhere is writable for nobody.
  builder=$(find "$TOP/build" -name debian -prune -o ! -type l ! -uid "$EUID" ! -writable -printf %u -quit 2>/dev/null) || true
  if [ -n "$builder" ]; then
    echo "What was built here belongs to $builder. Please delete it as root: rm -r \"$TOP/build\"" >&2
    exit 1
  fi
}

# What root builds in somebody's folder would be closed to its owner. So root only installs the packages, and the
# owner does the rest, on the same display and with their own home and sound.
become_owner() {
  local user group groups=--clear-groups
  read -r user group <<<"$(stat -c '%u %g' "$TOP")"
  [ "$EUID" = 0 ] && [ "$user" != 0 ] || return 0
  id "$user" &>/dev/null && groups=--init-groups  # In a container the owner may have no account.
  local as_owner="setpriv --reuid $user --regid $group $groups env -u HOME XDG_RUNTIME_DIR=/run/user/$user"
  $as_owner test -w "$TOP" || return 0  # Unpacked by root below /root, for instance.
  exec $as_owner "${COMMAND[@]}"
}

# alone FOLDER COMMAND...: waits while another process does something alone in that folder.
alone() {
  {
    if ! flock --wait 1 9; then
      echo "Waiting for another command that installs or builds here." >&2
      flock 9
    fi
    "${@:2}"
  } 9<"$1"
}

# As many compilers as there are cores, if the memory holds them: each takes some 500 MB.
count_jobs() {
  awk -v cores="$(nproc)" '/^MemAvailable/ { n = int($2 / 500000); print n < 1 ? 1 : n < cores ? n : cores }' /proc/meminfo
}

# build TARGET...: brings the targets up to date.
build() {
  check_owner "$@"
  alone "$TOP" install_packages
  become_owner
  [ -w "$TOP" ] || return 0
  mkdir -p "$BUILD"
  export HOME=~  # become_owner took away root's.
  # ccache fails where it cannot write. Accounts of services and containers may have no home, and root may own the
  # cache or a folder in it.
  local cache
  cache=$(ccache --get-config cache_dir)
  if ! mkdir -p "$cache" 2>/dev/null || [ -n "$(find "$cache" -maxdepth 2 -type d ! -writable 2>/dev/null)" ]; then
    export CCACHE_DIR=$TOP/build/ccache
  fi
  alone "$BUILD" build_targets "$@"
}
build_targets() (
  # CMake takes PWD for the folder's path, even if that leads through a link.
  cd "$TOP"
  # A build knows its folder by the full path. In one that was moved or copied it would look for the old one.
  if [ -e "$BUILD/CMakeCache.txt" ] && ! grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$TOP" "$BUILD/CMakeCache.txt"; then
    find "$BUILD" -mindepth 1 -delete
  fi
  if [ ! -e "$BUILD/build.ninja" ] || [ -n "${STRICT:-}" ]; then
    cmake -S "$TOP" -B "$BUILD" -G Ninja -DSTRICT="${STRICT:-0}" >&2
  fi
  ninja -C "$BUILD" -j "${JOBS:-$(count_jobs)}" "$@" >&2
)
