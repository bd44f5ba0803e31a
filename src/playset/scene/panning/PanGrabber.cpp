/*
 * Turns touches into a hold on the scene. The dispatcher reports touches, a free one grabs the
 * Grabbable, and the Grabbable's own grab and release events set the point from which the sideways
 * way is measured. Once that way exceeds the allowance, the move handler returns true to claim the
 * touch; until then OnFrame gives up the hold if the touch has been bound or has ended.
 */
#include "playset/scene/panning/PanGrabber.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using KippoTouch::Touch;
using KippoTouch::TouchDispatcher;

namespace KippoPlayset::Panning {

void PanGrabber::Declare(ClassBuilder& c) {
  c.Field("Camera", &PanGrabber::m_Camera);
  c.Field("Grabbable", &PanGrabber::m_Grabbable);
  c.Field("IsGrabEnabled", &PanGrabber::m_IsGrabEnabled);
  c.Field("DragOverAllowance", &PanGrabber::m_DragOverAllowance);
  c.Field("Priority", &PanGrabber::m_Priority);
}

void PanGrabber::OnEnable() {
  Subscribe<&Core::Grabbable::OnGrab, &PanGrabber::OnGrab>(m_Grabbable);
  Subscribe<&Core::Grabbable::OnRelease, &PanGrabber::OnRelease>(m_Grabbable);
  RegisterWith(TouchDispatcher::GetInstance(), m_Priority, true);
}

void PanGrabber::OnDisable() {
  // It would not hear of the touch's end.
  if (Touch* touch = GetHoldingTouch()) Release(*touch);
}

void PanGrabber::OnFrame() {
  Touch* touch = GetHoldingTouch();
  if (touch && !IsClaimed() && (touch->HasEverBeenBound() || touch->IsCancelledOrEnded())) Release(*touch);
}

float PanGrabber::GetAllowanceCovered() const {
  return m_DragOverAllowance > 0 ? Clamp01(m_DistanceDragged / m_DragOverAllowance) : 1;
}

bool PanGrabber::IsDragging() const {
  constexpr float RestDuration = 1;
  return IsClaimed() && Time::GetTime() - m_LastDragTime < RestDuration;
}

bool PanGrabber::OnTouchBegan(Touch& touch) {
  if (m_Grabbable && m_IsGrabEnabled && !GetHoldingTouch()) m_Grabbable->Grab(m_Camera.Get(), touch);
  return false;
}

bool PanGrabber::OnUnboundTouchBegan(Touch& touch) {
  Touch* holder = GetHoldingTouch();
  if (!holder || holder == &touch || !m_IsGrabEnabled) return false;
  // This comes before the grab, since OnGrab zeroes the distance that IsClaimed reads. If thumb A
  // rests and is remembered, an unclaimed B that C replaces is forgotten, and A stays the one that
  // can come back.
  if (IsClaimed() || !m_ReplacedTouch.IsDown()) m_ReplacedTouch = holder;
  m_Grabbable->Grab(m_Camera.Get(), touch);
  return false;
}

bool PanGrabber::OnUnboundTouchMoved(Touch& touch) {
  const Touch* holder = GetHoldingTouch();
  // Measured before the grab below, as OnGrab moves m_Start to the finger and the way would then
  // be 0.
  const float way = CalculateWay(touch);
  const bool isDragged = way > m_DragOverAllowance;
  if (m_Grabbable && !holder && m_ReplacedTouch == &touch && isDragged) {
    m_Grabbable->Grab(m_Camera.Get(), touch);
    m_ReplacedTouch = nullptr;
  } else if (holder != &touch) {
    return false;
  }
  // With an allowance of 0.2, a way of 0.25 claims the touch and puts the new start there. The
  // maximum stays at 0.25, so the claim outlasts smaller moves.
  m_DistanceDragged = std::max(m_DistanceDragged, way);
  if (isDragged) {
    m_LastDragTime = Time::GetTime();
    m_Start = touch.GetPosition();
  }
  return IsClaimed();
}

void PanGrabber::OnGrab(Core::Grabbable&, Touch& touch) {
  m_DistanceDragged = 0;
  m_Start = touch.GetPosition();
}

void PanGrabber::OnRelease() {
  // The finger that waits has to cover the whole allowance anew from where it is now.
  if (m_ReplacedTouch) m_Start = m_ReplacedTouch->GetPosition();
}

float PanGrabber::CalculateWay(const Touch& touch) const {
  return m_Camera
             ? std::abs(m_Camera->ScreenToScene(touch.GetPosition()).X - m_Camera->ScreenToScene(m_Start).X)
             : 0;
}

bool PanGrabber::OnUnboundTouchEnded(Touch& touch) {
  Release(touch);
  return false;
}

void PanGrabber::Release(Touch& touch) {
  if (m_Grabbable) m_Grabbable->Release(touch);
}

}  // namespace KippoPlayset::Panning

ENGINE_CLASS(KippoPlayset::Panning::PanGrabber)
