# Shared by `run`, `test` and `bench`, which source it. Installs missing packages and builds.
#
#   JOBS=4          uses four cores instead of all that the memory is enough for
#   DEBUG=1         builds for a debugger, in build/debug; the same as KIND=debug
#   KIND=sanitized  builds with AddressSanitizer and UndefinedBehaviorSanitizer
#   KIND=threads    builds with ThreadSanitizer
#   STRICT=1        takes the compiler's warnings for errors
set -euo pipefail

TOP=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd -P)
# To CMake or ccache these mean something else.
case $TOP in
  *[][\;:\"\\\$\#\*\?]*)
    echo "Zimble cannot be built in \"$TOP\": none of [ ] ; : \" \\ \$ # * ? may stand in the path." >&2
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
  [ "$(id -u)" = 0 ] || rights=sudo
  if ! command -v ${rights:-true} >/dev/null || ! install_as_root $missing >&2; then
    echo "Could not install them. Please do so as root: apt-get install $missing" >&2
    exit 1
  fi
}
install_as_root() {
  [ -z "$rights" ] || echo "Installing them takes an administrator's password." >&2
  $rights true || return  # Whoever is refused is asked once, not by both commands.
  local apt="$rights env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=300"
  $apt update || true  # Old lists may do; if not, the next line says so.
  $apt install -y --no-install-recommends "$@"
}

# Who may not write here starts what another account has built. What root has built in somebody else's folder would
# be closed to its owner from then on.
check_owner() {
  local owner builder
  owner=$(stat -c %U "$TOP")
  builder=$(find "$TOP/build" -maxdepth 1 ! -writable -printf %u -quit 2>/dev/null) || true
  if [ "$(id -u)" = 0 ] && [ "${SUDO_USER:-root}" = "$owner" ] && [ "$owner" != root ]; then
    echo "Please run this without sudo. It asks for the password when it needs one." >&2
  elif [ ! -w "$TOP" ] && [ ! -x "$BUILD/zimble" ]; then
    echo "Zimble is not built yet, and only $owner can do that in \"$TOP\". A copy of the folder can be yours." >&2
  elif [ -w "$TOP" ] && [ -n "$builder" ]; then
    echo "What was built here belongs to $builder. Please delete it: sudo rm -r \"$TOP/build\"" >&2
  else
    return 0
  fi
  exit 1
}

# As many compilers as there are cores, if the memory holds them: each takes some 500 MB.
count_jobs() {
  awk -v cores="$(nproc)" '/^MemAvailable/ { n = int($2 / 500000); print n < 1 ? 1 : n < cores ? n : cores }' /proc/meminfo
}

# build TARGET...: brings the targets up to date.
build() {
  check_owner
  install_packages
  [ -w "$TOP" ] || return 0
  # A build knows its folder by the full path. In one that was moved or copied it would look for the old one.
  if [ -e "$BUILD/CMakeCache.txt" ] && ! grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$TOP" "$BUILD/CMakeCache.txt"; then
    rm -r "$BUILD"
  fi
  if [ ! -e "$BUILD/build.ninja" ] || [ -n "${STRICT:-}" ]; then
    cmake -S "$TOP" -B "$BUILD" -G Ninja -DSTRICT="${STRICT:-0}" >&2
  fi
  ninja -C "$BUILD" -j "${JOBS:-$(count_jobs)}" "$@" >&2
}
