#include "playset/core/grabbing/ReachArea.h"

#include <algorithm>

#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "touch/CameraUtils.h"

using namespace Engine;
using KippoTouch::CameraUtils;

namespace KippoPlayset::Core {

void ReachArea::Declare(ClassBuilder& c) {
  TouchArea::Declare(c);
  c.Field("MinSize", &ReachArea::m_MinSize);
}

bool ReachArea::HitTest(Vector3 screenPoint) {
  const Vector2 finger = screenPoint.XY();
  const float distance = CalculateDistance(finger);
  return distance < INFINITY &&
         std::ranges::none_of(
             FindComponents<ReachArea>(),
             [&](const ReachArea* other) { return other->CalculateDistance(finger) < distance; });
}

float ReachArea::CalculateDistance(Vector2 screenPoint) const {
  const Camera* camera = GetCamera();
  if (!IsActiveAndEnabled() || !camera) return INFINITY;
  const float minExtent = CameraUtils::MillimetresToWorld(m_MinSize / 2, GetTransform(), *camera);
  const Bounds bounds = GetBounds();
  const Vector2 way =
      (CameraUtils::ScreenToWorldPoint(screenPoint, GetTransform(), *camera) - bounds.Center).XY();
  const bool isInside = std::abs(way.X) <= std::max(bounds.Extents.X, minExtent) &&
                        std::abs(way.Y) <= std::max(bounds.Extents.Y, minExtent);
  return isInside ? way.Length() : INFINITY;
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::ReachArea)
