/*
 * Moves a tool between its resting place and a finger, and leaves the decisions to its subclass. A
 * touch on the area reaches OnTouchDown, which takes hold of the finger and calls OnPickedUp; from
 * then on the subclass drives the movement from its own frames. The smoothing velocities are kept
 * in the tool between frames, so each step continues the last one.
 */
#include "playsets/kestrow/pitstop/scene/PitStopTool.h"

#include "engine/core/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "navigation/SceneNavigator.h"
#include "playsets/kestrow/pitstop/scene/PitStopSceneController.h"
#include "touch/CameraUtils.h"
#include "touch/TouchArea.h"
#include "touch/TouchAreaObserver.h"

using namespace Engine;
using KippoTouch::CameraUtils;
using KippoTouch::TouchArea;
using KippoTouch::TouchAreaObserver;

namespace Kestrow::PitStop {

void PitStopTool::OnEnable() {
  GetTouchArea().SetEnabled(true);
  // The size at rest is read here and put back by OnDisable, so a tool disabled in mid-pulse does
  // not take the swollen size for its own the next time.
  m_InitialScale = GetTransform().GetLocalScale();
}

void PitStopTool::OnDisable() { GetTransform().SetLocalScale(m_InitialScale); }

FrameTask PitStopTool::ExitAsync() {
  Ref<PitStopSceneController> scene = GetComponentInParents<PitStopSceneController>();
  if (KippoNavigation::SceneNavigator::GetInstance())
    co_await scene->NavigateToAutoExitScene();
  else
    Log::Error(this, "Couldn't find scene navigator in {0}", GetName());
  if (!scene->IsLeaving()) ReturnHome();
}

// ---- The finger ----

TouchArea& PitStopTool::GetTouchArea() {
  if (m_TouchArea) return *m_TouchArea;
  m_TouchArea = GetComponent<TouchArea>();
  if (!m_TouchArea) {
    m_TouchArea = &GetSceneObject().AddComponent<TouchArea>();
    m_TouchArea->SetCamera(CameraUtils::FindRootCamera(GetTransform()));
    m_TouchArea->SetUseUnboundTouches(true);
    SetUpTouchArea(*m_TouchArea);
  }
  // An area of the scene skips the set-up above but still gets the delegate. Later calls return
  // the cached area before they come here.
  GetSceneObject().GetOrAddComponent<TouchAreaObserver>().SetTouchDownDelegate(
      TouchAreaObserver::Delegate::Method<&PitStopTool::OnTouchDown>(*this));
  return *m_TouchArea;
}

void PitStopTool::OnTouchDown(TouchArea&, KippoTouch::Touch& touch) {
  if (!CanBePickedUp()) return;
  // First the touch, then the subclass: a switch to Dragging asks CheckTouch, which fails while
  // m_Touch is empty.
  Hold(touch);
  OnPickedUp();
}

bool PitStopTool::CheckTouch() const {
  if (!m_Touch) Log::Warning(this, "Cannot switch to Dragging if Touch is null");
  return static_cast<bool>(m_Touch);
}

void PitStopTool::Hold(KippoTouch::Touch& touch) {
  m_Touch = &touch;
  // A tool at x = 3 taken by a finger at x = 2 starts with an offset of 1, so it does not jump to
  // the finger.
  m_TouchOffset = GetTransform().GetPosition().XY() - GetTouchPoint();
  m_TouchOffsetVelocity = {};
}

Vector2 PitStopTool::GetTouchPoint() {
  return CameraUtils::TouchToWorldPoint(*m_Touch, GetTransform(), *GetTouchArea().GetCamera()).XY();
}

Vector2 PitStopTool::FollowFinger(Vector2 offsetTarget) {
  m_TouchOffset = Vector2::SmoothTowards(m_TouchOffset, offsetTarget, m_TouchOffsetVelocity,
                                         SmoothTimeNonDrag, Time::GetFrameStep());
  return GetTouchPoint() + m_TouchOffset;
}

// ---- Gliding ----

void PitStopTool::MoveInstant(Vector2 target) {
  GetTransform().SetPosition({target, GetTransform().GetPosition().Z});
}

void PitStopTool::MoveTowards(Vector2 target, float smoothTime) {
  const Vector3 from = GetTransform().GetPosition();
  GetTransform().SetPosition(
      {Vector2::SmoothTowards(from.XY(), target, m_Velocity, smoothTime, Time::GetFrameStep()), from.Z});
}

void PitStopTool::RotateTowards(float angle, Vector3 pivot, float smoothTime) {
  const float from = GetTransform().GetAngle();
  // The turn is made as a difference, because turning about a pivot moves the tool as well: from
  // 10 degrees to a smoothed 7 it turns by -3.
  const float to = SmoothAngleTowards(from, angle, m_AngularVelocity, smoothTime, Time::GetFrameStep());
  GetTransform().RotateAround(pivot, {0, 0, 1}, to - from);
}

Vector2 PitStopTool::GetHome() const {
  return GetSceneObject().GetParent()->GetTransform().GetPosition().XY();
}

bool PitStopTool::IsAtHome(float distanceSquared) const {
  // DeltaAngle makes 359.8 degrees count as -0.2. A distanceSquared of 0.0001 allows 0.01 units.
  return GetTransform().GetLocalPosition().XY().LengthSquared() < distanceSquared &&
         std::abs(DeltaAngle(0, GetTransform().GetAngle())) < 0.5f;
}

// ---- The pulse ----

void PitStopTool::RestartPulse() {
  m_PulseStartTime = Time::GetTime();
  m_ScaleVelocity = {};
}

void PitStopTool::UpdatePulse(bool isPulsing) {
  Transform& transform = GetTransform();
  // One swing a second, between 0.9 and 1.1 of the size. Counted from RestartPulse it begins at
  // the plain size and is largest after 0.25 seconds.
  if (isPulsing)
    transform.SetLocalScale(m_InitialScale *
                            (1 + 0.1f * std::sin(2 * Pi * (Time::GetTime() - m_PulseStartTime))));
  else
    transform.SetLocalScale(Vector3::SmoothTowards(transform.GetLocalScale(), m_InitialScale, m_ScaleVelocity,
                                                   SmoothTimeNonDrag, Time::GetFrameStep()));
}

}  // namespace Kestrow::PitStop
