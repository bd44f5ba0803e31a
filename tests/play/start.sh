# The app starts and shows something.
source "$(dirname "$0")/play.bash"

play --frames 120 --screenshot 100 start.png
expect_picture start.png
