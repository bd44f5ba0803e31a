/*
 * Narrows the hit test of a touch area to points where nothing covers it.
 */
#include "touch/VisibleTouchArea.h"

#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Occlusion.h"
#include "engine/physics/Queries.h"

using namespace Engine;

namespace KippoTouch {

void VisibleTouchArea::Declare(ClassBuilder& c) {
  TouchArea::Declare(c);
  c.Field("BlockerLayer", &VisibleTouchArea::m_BlockerLayer);
}

bool VisibleTouchArea::HitTest(Vector3 screenPoint) {
  // The cheap rectangle test comes first and spares the two searches below for points outside. The
  // qualified name keeps this virtual method from calling itself.
  if (!TouchArea::HitTest(screenPoint) || !GetCamera()) return false;
  const Vector3 point = GetCamera()->ScreenToScene(screenPoint);
  return Physics::FindOverlapping({point.X, point.Y, 0, 0}, m_BlockerLayer).empty() &&
         !Occlusion(GetSceneObject(), *GetCamera()).IsOccluded(screenPoint.XY());
}

}  // namespace KippoTouch

ENGINE_CLASS(KippoTouch::VisibleTouchArea)
