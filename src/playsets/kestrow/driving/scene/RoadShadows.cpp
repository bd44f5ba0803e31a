#include "playsets/kestrow/driving/scene/RoadShadows.h"

#include "engine/drawing/MeshRenderer.h"
#include "engine/physics/PoseInterpolation.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/passengers/Passenger.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;

namespace Kestrow::Driving {

void RoadShadows::OnFixedStep() {
  if (const VehicleController* vehicle = m_Scene->GetVehicle()) m_OldExtents = vehicle->GetBounds().Extents;
}

void RoadShadows::OnLateFrame() {
  size_t count = 0;
  const auto cast = [&](const Component& owner, Bounds figure) {
    // Under the figure as it is drawn, between two physics steps.
    const Transform& body = owner.GetTransform();
    figure.Center = PoseInterpolation::GetPosition(body, body.PointFromScene(figure.Center));
    Lay(m_Shadows[count++]->GetSceneObject(), figure);
  };
  if (const VehicleController* vehicle = m_Scene->GetVehicle()) {
    // The box around it grows and shrinks as it tilts, and that in physics steps, too.
    Bounds figure = vehicle->GetBounds();
    figure.Extents = Vector3::Lerp(m_OldExtents, figure.Extents, PoseInterpolation::GetFactor());
    cast(*vehicle, figure);
  }
  for (const Passenger* passenger : m_Scene->GetPassengers())
    if (passenger && !passenger->GetVehicle()) cast(*passenger, Require<BoxCollider>(*passenger).GetBounds());
  for (; count < m_Shadows.size(); ++count) m_Shadows[count]->GetSceneObject().SetActive(false);
}

void RoadShadows::Lay(SceneObject& shadow, const Bounds& figure) const {
  // A figure that is so high up casts none.
  constexpr float MaxHeight = 6;
  // How far it shows beside the figure, and half the width beyond which it gets no thicker than the road.
  constexpr float Rim = 0.1f, ThickestExtent = 0.6f;

  // The road bends, so it is measured near both ends.
  const float x = figure.Center.X, reach = 0.6f * figure.Extents.X;
  const RayHit rear = FindRoadBelow({x - reach, 1000}), front = FindRoadBelow({x + reach, 1000});
  const Vector2 ground = (rear.Point + front.Point) / 2 - Vector2(0, 0.03f);
  const float size = 1 - Clamp01((figure.Min().Y - ground.Y) / MaxHeight);
  shadow.SetActive(rear && front && size > 0);
  if (!shadow.IsActiveSelf()) return;

  const float extent = figure.Extents.X + Rim;
  shadow.GetTransform().SetPosition({ground, GetTransform().GetPosition().Z});
  shadow.GetTransform().SetAngle(GetDegrees(front.Point - rear.Point));
  shadow.GetTransform().SetLocalScale({size * extent, size * std::min(extent, ThickestExtent), 1});
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::RoadShadows)
