/*
 * Small queries about view, road and collisions that the driving code shares; they keep no state.
 */
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"

#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"
#include "playset/utils/UtilityExtensions.h"
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"

using namespace Engine;

namespace Kestrow::Driving {

Bounds GetViewAt(const Camera& camera, float z) {
  return KippoPlayset::Utils::UtilityExtensions::BoundsAtZ(camera, z);
}

RayHit FindRoadBelow(Vector2 point) {
  return Engine::Physics::Raycast(point, {0, -1}, Kestrow::LayerMask::GetMask({"Road"}));
}

float GetImpactSpeed(const Collision& collision) {
  if (collision.Contacts.empty()) return 0;
  // The sign is turned so that closing in counts as positive: a velocity of (5, -3) onto a normal
  // of (0, 1) gives 3. Bodies that move apart give 0.
  return std::max(-Vector2::Dot(collision.RelativeVelocity, collision.Contacts.front().Normal), 0.0f);
}

std::optional<Bounds> FindRoadBounds() {
  const Terrain::TripBuilder* trip = Terrain::TripBuilder::GetCurrent();
  // A road without width counts as not measured yet.
  if (!trip || trip->GetRoadBounds().Size().X < 0.001f) return {};
  return trip->GetRoadBounds();
}

}  // namespace Kestrow::Driving
