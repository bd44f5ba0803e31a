#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"

#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/helpers/SquishScaleBehaviour.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"
#include "touch/CameraUtils.h"

using namespace Engine;

namespace Kestrow::Driving {

bool IsTapOn(const KippoTouch::Touch& touch, const Transform& object, const Camera& camera) {
  auto toScene = [&](Vector2 point) {
    return KippoTouch::CameraUtils::ScreenToWorldPoint(point, object, camera);
  };
  Vector3 now = toScene(touch.GetPosition());
  Vector3 farthest = toScene(touch.GetPosition() + Vector2(touch.GetDistanceMovedInPixels(), 0));
  return Vector3::Distance(now, farthest) < 0.3f &&
         Vector3::Distance(now, toScene(touch.GetPreviousPosition())) < 0.1f;
}

Bounds GetViewAt(const Camera& camera, float z) {
  float distance = z - camera.GetTransform().GetPosition().Z;
  return Bounds::FromMinMax(camera.ViewportToScene({0, 0, distance}),
                            camera.ViewportToScene({1, 1, distance}));
}

SquishScaleBehaviour& AddSquish(SceneObject& object) {
  auto& squish = object.AddComponent<SquishScaleBehaviour>();
  squish.AmplitudeInPercent = 15;
  squish.Damping = 0.3f;
  squish.Strength = 0.2f;
  squish.Stop();
  return squish;
}

std::optional<Bounds> FindRoadBounds() {
  const Terrain::TripBuilder* trip = Terrain::TripBuilder::GetCurrent();
  if (!trip || trip->GetRoadBounds().Size().X < 0.001f) return {};
  return trip->GetRoadBounds();
}

}  // namespace Kestrow::Driving
