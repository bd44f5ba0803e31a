#include "playset/core/grabbing/ReachArea.h"

#include <algorithm>

#include "engine/core/Fields.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"

using namespace Engine;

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
  constexpr float MillimetresPerInch = 25.4f;
  const float minExtent = m_MinSize / 2 / MillimetresPerInch * Screen::GetDotsPerInch();
  const Bounds bounds = GetBounds();
  const Vector2 center = camera->SceneToScreen(bounds.Center).XY(), way = screenPoint - center;
  const Vector2 extents = camera->SceneToScreen(bounds.Max()).XY() - center;
  const bool isInside =
      std::abs(way.X) <= std::max(extents.X, minExtent) && std::abs(way.Y) <= std::max(extents.Y, minExtent);
  return isInside ? way.Length() : INFINITY;
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::ReachArea)
