#include "biz/title/Button.h"

#include "biz/title/Content.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Renderer.h"
#include "touch/CameraUtils.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using namespace KippoTouch;

namespace KippoBiz {

void Button::Declare(ClassBuilder& c) { c.Field("Priority", &Button::m_Priority); }

void Button::OnEnable() { RegisterWith(TouchDispatcher::GetInstance(), m_Priority, true); }

bool Button::HitTest(const Touch& touch) const {
  const Camera* camera = m_Content ? m_Content->GetComponentInChildren<Camera>() : nullptr;
  if (!camera || !GetComponentInChildren<Renderer>()) return false;
  Bounds bounds = GetBounds();
  return bounds.Contains(
      {CameraUtils::TouchToWorldPoint(touch, GetTransform(), *camera).XY(), bounds.Center.Z});
}

void Button::OnTouchEnded(Touch& touch) {
  if (touch.IsTap() && HitTest(touch)) OnTap.Raise();
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::Button)
