# Random fingers hurry the app from scene to scene.
source "$(dirname "$0")/play.bash"

play --scene scenes/demo/trip --monkey 1 --frames 6000
