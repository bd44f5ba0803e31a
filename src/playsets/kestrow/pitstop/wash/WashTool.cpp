#include "playsets/kestrow/pitstop/wash/WashTool.h"

#include "engine/drawing/Camera.h"
#include "engine/frame/Clock.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/Transform.h"
#include "touch/CameraUtils.h"
#include "touch/TouchArea.h"
#include "touch/TouchAreaObserver.h"

using namespace Engine;
using KippoTouch::CameraUtils;
using KippoTouch::TouchArea;
using KippoTouch::TouchAreaObserver;

namespace Kestrow::PitStop::Wash {

void WashTool::OnEnable() {
  GetTouchArea().SetEnabled(true);
  m_InitialScale = GetTransform().GetLocalScale();
}

void WashTool::OnDisable() { GetTransform().SetLocalScale(m_InitialScale); }

// ---- The finger ----

TouchArea& WashTool::GetTouchArea() {
  if (m_TouchArea) return *m_TouchArea;
  m_TouchArea = GetComponent<TouchArea>();
  if (!m_TouchArea) {
    m_TouchArea = &GetSceneObject().AddComponent<TouchArea>();
    m_TouchArea->SetCamera(CameraUtils::FindRootCamera(GetTransform()));
    m_TouchArea->SetUseUnboundTouches(true);
    SetUpTouchArea(*m_TouchArea);
  }
  GetSceneObject().GetOrAddComponent<TouchAreaObserver>().SetTouchDownDelegate(
      TouchAreaObserver::Delegate::Method<&WashTool::OnTouchDown>(*this));
  return *m_TouchArea;
}

void WashTool::OnTouchDown(TouchArea&, KippoTouch::Touch& touch) {
  if (m_Touch) return;
  m_Touch = &touch;
  m_TouchOffset = GetTransform().GetPosition().XY() - GetTouchPoint();
  m_TouchOffsetVelocity = {};
  OnPickedUp();
}

Vector2 WashTool::GetTouchPoint() {
  return CameraUtils::TouchToWorldPoint(*m_Touch, GetTransform(), *GetTouchArea().GetCamera()).XY();
}

Vector2 WashTool::FollowFinger(Vector2 offsetTarget) {
  m_TouchOffset = Vector2::SmoothTowards(m_TouchOffset, offsetTarget, m_TouchOffsetVelocity,
                                         SmoothTimeNonDrag, Time::GetFrameStep());
  return GetTouchPoint() + m_TouchOffset;
}

// ---- Gliding ----

void WashTool::MoveTowards(Vector2 target, float smoothTime) {
  const Vector3 from = GetTransform().GetPosition();
  GetTransform().SetPosition(
      {Vector2::SmoothTowards(from.XY(), target, m_Velocity, smoothTime, Time::GetFrameStep()), from.Z});
}

void WashTool::RotateTowards(float angle, Vector3 pivot) {
  const float from = GetTransform().GetAngle();
  const float to = SmoothAngleTowards(from, angle, m_AngularVelocity, 0.25f, Time::GetFrameStep());
  GetTransform().RotateAround(pivot, {0, 0, 1}, to - from);
}

Vector2 WashTool::GetHome() const { return GetSceneObject().GetParent()->GetTransform().GetPosition().XY(); }

bool WashTool::IsAtHome(float distanceSquared) const {
  return GetTransform().GetLocalPosition().XY().LengthSquared() < distanceSquared &&
         std::abs(DeltaAngle(0, GetTransform().GetAngle())) < 0.5f;
}

// ---- Effects ----

void WashTool::RestartPulse() {
  m_PulseStartTime = Time::GetTime();
  m_ScaleVelocity = {};
}

void WashTool::UpdatePulse(bool isPulsing) {
  Transform& transform = GetTransform();
  if (isPulsing)
    transform.SetLocalScale(m_InitialScale *
                            (1 + 0.1f * std::sin(2 * Pi * (Time::GetTime() - m_PulseStartTime))));
  else
    transform.SetLocalScale(Vector3::SmoothTowards(transform.GetLocalScale(), m_InitialScale, m_ScaleVelocity,
                                                   SmoothTimeNonDrag, Time::GetFrameStep()));
}

void WashTool::PlayEffect(SceneObjectPool& pool, Vector3 position) {
  SceneObject* effect = pool.Spawn(position);
  if (auto* particles = effect ? effect->GetComponentInChildren<ParticleEmitter>() : nullptr)
    particles->Restart(0.0001f);
}

}  // namespace Kestrow::PitStop::Wash
