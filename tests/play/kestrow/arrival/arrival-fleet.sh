# Each vehicle gets from the start to the postcard with one finger held down, and each host greets at each
# destination. The last column is the number of tiles on the way: 99 is the whole trip.
source "$(dirname "$0")/../../play.bash"

seed=0
while read -r vehicle host place tiles; do
  seed=$((seed + 1))
  greeting=ExcitedLoop
  [ "$place" != Japan ] || greeting=Bow
  cat >"$vehicle.play" <<END
start scenes/kestrow/driving
do short-trip $tiles
do choose $vehicle $host $place
do trip-seed $seed
tap Driver
tap Suitcase
wait 2.5
press 0.95,0.8
wait sound ${place,}-music within 240
wait Driver DriverController.State = ArrivalGreeting
wait Hosts/$host/$greeting within 1
wait $vehicle VehicleMotor.State = Off
expect $vehicle angle < 5
expect $vehicle angle > -5
wait heard postcard
wait Postcard/$vehicle on-screen
END
  play --play "$vehicle.play"
done <<END
Ambulance      Bramble  Beach   2
Bathtub        Wimsy    Beach   1
CamperVan      Tolly    Beach   1
Chicken        Bramble  Fennow  1
DinosaurCar    Wimsy    Fennow  2
FireTruck      Tolly    Fennow  1
HotdogCar      Bramble  City    1
IceCreamTruck  Wimsy    City    1
Jeep           Tolly    City    2
MonsterTruck   Bramble  Egypt   2
PickleCar      Wimsy    Egypt   1
Pinto          Tolly    Egypt   1
RaceCar        Bramble  Japan   99
Roadster       Wimsy    Japan   1
SchoolBus      Tolly    Japan   1
SneakerCar     Bramble  Jungle  1
Tractor        Wimsy    Jungle  1
Train          Tolly    Jungle  2
TukTuk         Bramble  Beach   1
VwCar          Wimsy    City    1
END
