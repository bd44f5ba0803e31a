/*
 * Narrows the rectangle test of the base class to the shapes of the colliders on the object and
 * below it.
 */
#include "touch/ColliderTouchArea.h"

#include <algorithm>

#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "engine/physics/Collider.h"
#include "touch/CameraUtils.h"

using namespace Engine;

namespace KippoTouch {

void ColliderTouchArea::Declare(ClassBuilder& c) {
  TouchArea::Declare(c);
  c.Field("IsDirty", &ColliderTouchArea::m_IsDirty);
}

bool ColliderTouchArea::HitTest(Vector3 screenPoint) {
  if (!TouchArea::HitTest(screenPoint)) return false;
  // The base test may succeed without a camera, when the area takes touches anywhere, but the
  // colliders can't be tested without one.
  const Camera* camera = GetCamera();
  if (!camera) return false;
  if (m_IsDirty || !m_Colliders) {
    auto colliders = GetComponentsInChildren<Collider>();
    m_Colliders.emplace(colliders.begin(), colliders.end());
  }
  return std::ranges::any_of(*m_Colliders, [&](const Ref<Collider>& reference) {
    // The list outlives its colliders, so each is checked again before use.
    const Collider* collider = reference.Get();
    if (!collider || collider->IsBeingDestroyed()) return false;
    // The point is worked out anew for each collider, because each may lie at its own depth.
    return collider->Contains(
        CameraUtils::ScreenToWorldPoint(screenPoint.XY(), collider->GetTransform(), *camera).XY());
  });
}

}  // namespace KippoTouch

ENGINE_CLASS(KippoTouch::ColliderTouchArea)
