/*
 * Moves and ages a blob of foam that is taken from a pool and goes back to it through the sponge.
 * Physics steps work out its speed, test its hold on the body and end it; frames only move it by
 * that speed. While it sticks, damping slows it; once it is loose, gravity takes over. Enabling
 * has to reset what the last use left behind, before the sponge sets a starting speed.
 */
#include "playsets/kestrow/pitstop/wash/WashSoapBubble.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "engine/physics/PhysicsRules.h"
#include "engine/physics/PoseInterpolation.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/helpers/DeviceUtil.h"
#include "playsets/kestrow/pitstop/wash/WashSceneController.h"
#include "playsets/kestrow/pitstop/wash/WashSponge.h"
#include "playsets/kestrow/pitstop/wash/WashingVehicle.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {
namespace {

// Time slicing: a bubble casts its ray in one physics step of 16, and each in another one.
constexpr int UpdateSkip = 15;

}  // namespace

void WashSoapBubble::Declare(ClassBuilder& c) {
  c.Field("CleaningScale", &WashSoapBubble::m_CleaningScale);
  c.Field("WaterSpeed", &WashSoapBubble::m_WaterSpeed);
  c.Field("Damping", &WashSoapBubble::m_Damping);
  c.Field("MaxDurationRange", &WashSoapBubble::m_MaxDurationRange);
  c.Field("SlowPlatformMaterial", &WashSoapBubble::m_SlowPlatformMaterial);
}

// The random start spreads the ray casts of many bubbles over the 16 steps, so that they do not
// fall together.
void WashSoapBubble::OnCreate() { m_UpdateCounter = Random::Range(0, UpdateSkip); }

void WashSoapBubble::OnStart() {
  if (m_SlowPlatformMaterial && DeviceUtil::IsSlowDevice()) m_Renderer->SetMaterial(m_SlowPlatformMaterial);
}

void WashSoapBubble::OnEnable() {
  m_Velocity = m_LastVelocity = {};
  m_CurrentCleaningScale = m_CleaningScale;
  m_LifeEndTime = Time::GetTime() + Random::Range(m_MaxDurationRange.X, m_MaxDurationRange.Y);
  m_IsStuckToCar = true;
  // Zero means not measured yet: GetRadius measures again, as this use may have another size.
  m_Radius = 0;
}

float WashSoapBubble::GetRadius() {
  if (m_Radius == 0) m_Radius = m_Renderer->GetBounds().Extents.X;
  return m_Radius;
}

bool WashSoapBubble::Contains(Vector2 point) {
  return (point - GetTransform().GetPosition().XY()).LengthSquared() <= GetRadius() * GetRadius();
}

void WashSoapBubble::UsedSoapBubble() {
  // A scale of 2 wears down to 1.8, then to 1.64; it nears 1 but never falls below it.
  if (m_CurrentCleaningScale > 1) m_CurrentCleaningScale = 1 + (m_CurrentCleaningScale - 1) * 0.8f;
}

void WashSoapBubble::OnWaterDropHit() {
  UsedSoapBubble();
  m_Velocity.Y -= m_WaterSpeed;
}

void WashSoapBubble::RandomInitialSpeed() { m_Velocity = {0, Random::Range(-0.25f * m_WaterSpeed, 0.0f)}; }

void WashSoapBubble::ComeLoose() {
  // Only the first call moves it to the root, where it no longer rides on the vehicle.
  if (std::exchange(m_IsStuckToCar, false)) GetSceneObject().SetParent(&GetSceneObject().GetRoot());
}

void WashSoapBubble::Destroy() { m_Scene->GetSponge().DestroySoapBubble(*this); }

bool WashSoapBubble::HasHold() const {
  WashingVehicle* vehicle = m_Scene->GetCurrentWashingVehicle();
  const Vector3 position = GetTransform().GetPosition();
  return vehicle && vehicle->CastAtMask(position) && !vehicle->IsOverWheel(position.XY());
}

void WashSoapBubble::OnFixedStep() {
  const float step = Time::GetFixedStep();
  m_LastVelocity = m_Velocity;
  if (m_IsStuckToCar)
    m_Velocity *= 1 - m_Damping * step;
  else
    m_Velocity += Engine::Physics::GetRules2D().Gravity * step;

  // The counter advances only while the bubble sticks, and its low four bits are all set once in
  // 16 steps. The ray comes last in the test, so a bubble that is not sinking costs none.
  if (m_IsStuckToCar && (m_UpdateCounter++ & UpdateSkip) == UpdateSkip && m_Velocity.Y < 0 && !HasHold())
    ComeLoose();
  if (Time::GetTime() > m_LifeEndTime || !m_Renderer->IsVisible() ||
      GetTransform().GetPosition().Y <= m_Scene->GetFloorY())
    Destroy();
}

// It has no body that would be drawn between two physics steps, so it moves in every frame, by the speed
// between them.
void WashSoapBubble::OnFrame() {
  const Vector2 velocity = Vector2::Lerp(m_LastVelocity, m_Velocity, PoseInterpolation::GetFactor());
  GetTransform().SetPosition(GetTransform().GetPosition() + velocity * Time::GetFrameStep());
}

}  // namespace Kestrow::PitStop::Wash

ENGINE_CLASS(Kestrow::PitStop::Wash::WashSoapBubble)
