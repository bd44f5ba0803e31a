/*
 * Decides whether a finger hits an area that is widened to a least size. HitTest measures the
 * distance to the middle, compares it with that of the other areas, and last samples whether the
 * thing can be seen. Both helpers work for other areas too, so each area reaches the same verdict
 * by itself.
 */
#include "playset/core/grabbing/ReachArea.h"

#include <algorithm>

#include "depth/Layer.h"
#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Occlusion.h"
#include "touch/CameraUtils.h"

using namespace Engine;
using KippoTouch::CameraUtils;
using KippoUtils::Depth::Layer;

namespace KippoPlayset::Core {

void ReachArea::Declare(ClassBuilder& c) {
  TouchArea::Declare(c);
  c.Field("Thing", &ReachArea::m_Thing);
  c.Field("MinSize", &ReachArea::m_MinSize);
}

bool ReachArea::HitTest(Vector3 screenPoint) {
  const Vector2 finger = screenPoint.XY();
  const float distance = CalculateDistance(finger);
  // The costly look at the screen comes last. A nearer area wins only if it is shown, so a hidden
  // one blocks nobody; at equal distance neither blocks the other.
  return distance < INFINITY &&
         std::ranges::none_of(
             FindComponents<ReachArea>(),
             [&](const ReachArea* other) {
               return other->CalculateDistance(finger) < distance && other->IsShown();
             }) &&
         IsShown();
}

float ReachArea::CalculateDistance(Vector2 screenPoint) const {
  const Camera* camera = GetCamera();
  if (!IsActiveAndEnabled() || !camera) return INFINITY;
  // Halved, since it is compared with extents, which run from the middle: 18 mm gives 9 mm to each
  // side.
  const float minExtent = CameraUtils::MillimetresToWorld(m_MinSize / 2, GetTransform(), *camera);
  const Bounds bounds = GetBounds();
  const Vector2 way =
      (CameraUtils::ScreenToWorldPoint(screenPoint, GetTransform(), *camera) - bounds.Center).XY();
  const bool isInside = std::abs(way.X) <= std::max(bounds.Extents.X, minExtent) &&
                        std::abs(way.Y) <= std::max(bounds.Extents.Y, minExtent);
  return isInside ? way.Length() : INFINITY;
}

bool ReachArea::IsShown() const {
  const Layer* layer = m_Thing ? m_Thing->GetComponentInParents<Layer>() : nullptr;
  if (!layer) return true;
  // Needs a camera. HitTest asks only after a finite distance, which CalculateDistance never gives
  // without one.
  const Camera& camera = *GetCamera();
  const Occlusion occlusion(layer->GetSceneObject(), camera);
  const Bounds box = m_Thing->GetBounds();
  // Ten steps give 11 by 11 points, both edges included. The first visible one ends the search.
  constexpr int Steps = 10;
  for (int row = 0; row <= Steps; ++row) {
    for (int column = 0; column <= Steps; ++column) {
      const Vector3 point =
          box.Min() + Vector3(box.Size().X * float(column) / Steps, box.Size().Y * float(row) / Steps);
      if (camera.CanSee({point, {}}) && !occlusion.IsOccluded(camera.SceneToScreen(point).XY())) return true;
    }
  }
  return false;
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::ReachArea)
