// What plays can do with the road.

#include "engine/app/play/ObjectQuery.h"
#include "engine/app/play/PlayFunction.h"
#include "engine/physics/Queries.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"

using namespace Engine;

namespace Kestrow::Terrain {
namespace {

// do trip-seed 7: builds the road that this number stands for.
const PlayFunction s_TripSeed("trip-seed", [](PlayFunction::Arguments words) -> std::string {
  TripBuilder* trip = TripBuilder::GetCurrent();
  if (!trip || words.size() != 1) return "this takes a trip and a number";
  trip->GenerateTrip(trip->MakeSeeds(std::stoi(words[0])));
  return {};
});

// do drive-from LaunchBox -8: puts the vehicle on the road, with all aboard, so far to the right of an object.
const PlayFunction s_DriveFrom("drive-from", [](PlayFunction::Arguments words) -> std::string {
  auto* scene = FindComponent<Driving::DrivingController>();
  if (!scene || words.size() != 2) return "this takes the driving scene, an object and a distance";
  std::vector<SceneObject*> found = ObjectQuery::Find(words[0]);
  if (found.empty()) return "there is no " + words[0];
  Vector2 above = found[0]->GetTransform().GetPosition().XY() + Vector2(std::stof(words[1]), 100);
  RayHit road = Engine::Physics::CastRay(above, {0, -1}, Kestrow::LayerMask::GetMask({"Road"}));
  if (!road) return "there is no road";
  if (!TripBuilder::SaveTrip(road.Point + Vector2(0, 0.1f))) return "there is no trip";
  scene->OnRestoreSavedTrip(*TripBuilder::GetCurrent());
  TripBuilder::ClearSavedTrip();
  return {};
});

}  // namespace
}  // namespace Kestrow::Terrain
