#include "touch/VisibleTouchArea.h"

#include "engine/drawing/Coverage.h"

using namespace Engine;

namespace KippoTouch {

bool VisibleTouchArea::HitTest(Vector3 screenPoint) {
  return TouchArea::HitTest(screenPoint) && GetCamera() &&
         !Coverage(GetSceneObject(), *GetCamera()).IsCovered(screenPoint.XY());
}

}  // namespace KippoTouch

ENGINE_CLASS(KippoTouch::VisibleTouchArea)
