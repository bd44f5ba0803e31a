#include "playset/core/grabbing/PassiveTouchSensor.h"

#include "engine/core/Fields.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using KippoTouch::Touch;
using KippoTouch::TouchDispatcher;

namespace KippoPlayset::Core {

void PassiveTouchSensor::Declare(ClassBuilder& c) {
  c.Field("Camera", &PassiveTouchSensor::m_Camera);
  c.Field("Layer", &PassiveTouchSensor::m_Layer);
  c.Field("IsTapEnabled", &PassiveTouchSensor::m_IsTapEnabled);
  c.Field("Colliders", &PassiveTouchSensor::m_Colliders);
}

void PassiveTouchSensor::OnEnable() {
  for (Collider& collider : m_Colliders) collider.SetEnabled(false);
  Subscribe<&KippoUtils::Depth::Layer::OnDepthDidChange, &PassiveTouchSensor::Register>(m_Layer);
  Register();
}

void PassiveTouchSensor::Register() {
  if (IsActiveAndEnabled())
    RegisterWith(TouchDispatcher::GetInstance(), m_Layer ? m_Layer->GetRank() : 0, false);
}

bool PassiveTouchSensor::HitTest(const Touch& touch) {
  if (!m_Camera) m_Camera = Camera::GetMain();
  if (!m_Camera) return false;
  Vector2 point = m_Camera->ScreenToScene(touch.GetPosition()).XY();
  for (const Collider& collider : m_Colliders)
    if (collider.Contains(point)) return true;
  return false;
}

bool PassiveTouchSensor::OnTouchBegan(Touch& touch) {
  if (!HitTest(touch)) return false;
  OnTrigger.Raise();
  // A listener may have hidden it.
  if (m_IsTapEnabled && IsActiveAndEnabled()) StartTask(WatchForTap(&touch));
  return false;
}

FrameTask PassiveTouchSensor::WatchForTap(KippoTouch::TouchRef touch) {
  while (touch.IsDown() && touch->IsTap()) co_await NextFrame();
  if (touch && touch->IsEnded() && touch->IsTap()) OnTap.Raise();
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::PassiveTouchSensor)
