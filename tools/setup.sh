# Shared by `run`, `test` and `bench`, which source it. Installs missing packages and builds.
#
#   JOBS=4          uses four cores instead of all
#   DEBUG=1         builds for a debugger, in build/debug; the same as KIND=debug
#   KIND=sanitized  builds with AddressSanitizer and UndefinedBehaviorSanitizer
#   KIND=threads    builds with ThreadSanitizer
#   STRICT=1        takes the compiler's warnings for errors
set -euo pipefail

TOP=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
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
  if [ "$(id -u)" != 0 ]; then
    rights=sudo
    if ! command -v sudo >/dev/null; then
      echo "Please install them as root: apt-get install $missing" >&2
      exit 1
    fi
    echo "Installing them takes administrator rights." >&2
  fi
  local apt="$rights env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=300"
  $apt update >&2 || true  # Old lists may do; if not, the next line says so.
  if ! $apt install -y --no-install-recommends $missing >&2; then
    echo "Could not install: $missing" >&2
    exit 1
  fi
}

# build TARGET...: brings the targets up to date.
build() {
  install_packages
  if [ ! -e "$BUILD/build.ninja" ] || [ -n "${STRICT:-}" ]; then
    cmake -S "$TOP" -B "$BUILD" -G Ninja -DSTRICT="${STRICT:-0}" >&2
  fi
  ninja -C "$BUILD" ${JOBS:+-j "$JOBS"} "$@" >&2
}
