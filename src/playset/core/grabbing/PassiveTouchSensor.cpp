/*
 * Tests new touches against a set of colliders and raises events for a hit, but answers false
 * either way. OnEnable registers it with the dispatcher; from then on OnTouchBegan runs the hook,
 * then the events and, if wanted, starts a task that waits for the tap.
 */
#include "playset/core/grabbing/PassiveTouchSensor.h"

#include "engine/core/Fields.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using KippoTouch::Touch;
using KippoTouch::TouchDispatcher;

namespace KippoPlayset::Core {

void TouchSensor::Declare(ClassBuilder& c) {
  c.Field("Camera", &TouchSensor::m_Camera);
  c.Field("Layer", &TouchSensor::m_Layer);
  c.Field("IsTapEnabled", &TouchSensor::m_IsTapEnabled);
  c.Field("Colliders", &TouchSensor::m_Colliders);
  c.Field("Touched", &TouchSensor::m_Touched);
}

void TouchSensor::OnEnable() {
  for (Collider& collider : m_Colliders) collider.SetEnabled(false);
  Subscribe<&KippoUtils::Depth::Layer::OnDepthDidChange, &TouchSensor::Register>(m_Layer);
  Register();
}

// Runs at each change of depth too, to take over the new rank. Without a layer the rank is 0.
void TouchSensor::Register() {
  if (IsActiveAndEnabled())
    RegisterWith(TouchDispatcher::GetInstance(), m_Layer ? m_Layer->GetRank() : 0, false);
}

bool TouchSensor::Contains(Vector2 point) const {
  for (const Collider& collider : m_Colliders)
    if (collider.Contains(point)) return true;
  return false;
}

bool TouchSensor::OnTouchBegan(Touch& touch) {
  const Camera* camera = GetCamera();
  if (!camera) return false;
  Vector2 point = camera->ScreenToScene(touch.GetPosition()).XY();
  if (!Contains(point)) return false;
  // Set before the hook and the events, so that HasFelt already holds for whoever they call.
  m_LastTouch = &touch;
  OnHit(touch, point);
  OnTrigger.Raise();
  m_Touched.Invoke();
  // A listener may have hidden it.
  if (m_IsTapEnabled && IsActiveAndEnabled()) StartTask(WatchForTap(&touch));
  return false;
}

FrameTask TouchSensor::WatchForTap(KippoTouch::TouchRef touch) {
  while (touch.IsDown() && touch->IsTap()) co_await NextFrame();
  // The wait ends for a lifted, a vanished and a no longer tapping touch alike, so this tells them
  // apart.
  if (touch && touch->IsEnded() && touch->IsTap()) OnTap.Raise();
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::PassiveTouchSensor)
