# How CTest runs a NAME.play. Its screenshots stay in build/release/play/NAME.
source "$(dirname "$0")/play.bash"
play --play "$1"
