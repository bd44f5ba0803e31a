// What plays can do in the driving scene:
//
//   do get-in                   driver and suitcase are aboard at once
//   do move-vehicle 400         puts it on the road at that x
//   do move-vehicle Balloon 9   so far before an object, or before the road's `end`
//   do full-gas                 drives to the right without a finger
//   check vehicle               it is neither lost nor under the road, and has all its parts

#include "engine/app/play/ObjectQuery.h"
#include "engine/app/play/PlayFunction.h"
#include "engine/core/Format.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/passengers/Passenger.h"
#include "playsets/kestrow/driving/scene/CameraController.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;

namespace Kestrow::Driving {
namespace {

constexpr const char* NoVehicle = "there is no vehicle";

std::string GetIn(PlayFunction::Arguments) {
  VehicleController* vehicle = VehicleController::GetCurrent();
  if (!vehicle) return NoVehicle;
  for (Passenger* passenger : Require<DrivingController, SearchIn::Parents>(*vehicle).GetPassengers())
    if (!passenger->GetVehicle()) passenger->ConnectToVehicle(*vehicle);
  return {};
}

const PlayFunction s_GetIn("get-in", GetIn);

const PlayFunction s_FullGas("full-gas", [](PlayFunction::Arguments words) {
  std::string problem = GetIn(words);
  if (problem.empty()) {
    VehicleController::GetCurrent()->GetMotor().SetTouchEnabled(false);
    VehicleController::GetCurrent()->GetMotor().Gas(1);
  }
  return problem;
});

const PlayFunction s_MoveVehicle("move-vehicle", [](PlayFunction::Arguments words) -> std::string {
  VehicleController* vehicle = VehicleController::GetCurrent();
  if (!vehicle) return NoVehicle;
  if (words.empty()) return "where to?";
  float x = std::strtof(words.back().c_str(), nullptr);
  if (words.front() == "end") {
    x = FindRoadBounds().value_or(Bounds()).Max().X - x;
  } else if (words.size() > 1) {
    std::vector<SceneObject*> found = ObjectQuery::Find(words.front());
    if (found.empty()) return "there is no " + words.front();
    x = found.front()->GetTransform().GetPosition().X - x;
  }
  if (!vehicle->PutOnRoad(x)) return Format("there is no road at {0}", x);
  Require<DrivingController, SearchIn::Parents>(*vehicle).GetCamera().UpdatePosition(false);
  return {};
});

const PlayFunction s_Vehicle("vehicle", [](PlayFunction::Arguments) -> std::string {
  const VehicleController* vehicle = VehicleController::GetCurrent();
  if (!vehicle) return {};
  Vector2 center = vehicle->GetBounds().Center.XY();
  if (!std::isfinite(center.Length())) return "the vehicle is nowhere";
  if (RayHit road = FindRoadBelow({center.X, 1000}); road && center.Y < road.Point.Y - 0.5f)
    return Format("the vehicle is under the road at {0}", center.X);
  for (const VehicleWheel& wheel : vehicle->GetWheels())
    if (Vector2::Distance(wheel.GetCenter(), vehicle->GetPosition()) > 2) return "a wheel has come off";
  return {};
});

}  // namespace
}  // namespace Kestrow::Driving
