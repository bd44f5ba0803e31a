# Random fingers hurry the app from scene to scene.
source "$(dirname "$0")/play.bash"

play --scene scenes/trip/hills --monkey 1 --frames 6000
