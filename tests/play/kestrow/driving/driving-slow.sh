# The drive on an old, narrow tablet: 30 frames and 30 physics steps a second.
source "$(dirname "$0")/../../play.bash"

echo '{"SystemVersion": 15, "Width": 1024, "Height": 768, "DotsPerInch": 132}' >device.json
play --settings device.json --play "$HERE/kestrow/driving/driving.play"
