/*
 * Flies a pooled drop under its own gravity in each frame, and looks in each physics step for what
 * it has entered. Each step swaps the lists Now and Before, so a bubble or splat is affected only
 * if the drop was not inside it one step earlier. Splashes are left to the nozzle.
 */
#include "playsets/kestrow/pitstop/wash/WashWaterDrop.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/physics/PhysicsRules.h"
#include "playsets/kestrow/pitstop/wash/WashDirtSplat.h"
#include "playsets/kestrow/pitstop/wash/WashNozzle.h"
#include "playsets/kestrow/pitstop/wash/WashSceneController.h"
#include "playsets/kestrow/pitstop/wash/WashSoapBubble.h"
#include "playsets/kestrow/pitstop/wash/WashSponge.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {

void WashWaterDrop::Declare(ClassBuilder& c) {
  c.Field("MaxDuration", &WashWaterDrop::m_MaxDuration);
  c.Field("WaterValue", &WashWaterDrop::m_WaterValue);
  c.Field("GravityScale", &WashWaterDrop::m_GravityScale);
  c.Field("RotateChild", &WashWaterDrop::m_RotateChild);
}

void WashWaterDrop::OnEnable() {
  m_SpawnTime = Time::GetTime();
  // It leaves the nozzle downwards.
  if (m_RotateChild) m_RotateChild->SetLocalAngle(180);
  // A reused drop must not remember its last flight. Before needs no clearing, as the first
  // physics step swaps these emptied lists into it.
  m_Bubbles.Now.clear();
  m_Dirt.Now.clear();
}

void WashWaterDrop::Splash() { m_Scene->GetNozzle().Splash(GetTransform().GetPosition()); }

void WashWaterDrop::OnFrame() {
  const float step = Time::GetFrameStep();
  m_Velocity += Engine::Physics::GetRules2D().Gravity * (m_GravityScale * step);
  GetTransform().SetPosition(GetTransform().GetPosition() + m_Velocity * step);
  if (m_RotateChild && !m_Velocity.IsNearZero()) m_RotateChild->SetUp(m_Velocity);
  // A drop whose time runs out vanishes without a splash.
  if (m_MaxDuration > 0 && Time::GetTime() - m_SpawnTime > m_MaxDuration) {
    Destroy();
  } else if (GetTransform().GetPosition().Y <= m_Scene->GetFloorY()) {
    Splash();
    Destroy();
  }
}

void WashWaterDrop::OnFixedStep() {
  const Vector2 position = GetTransform().GetPosition().XY();

  std::swap(m_Bubbles.Now, m_Bubbles.Before);
  m_Bubbles.Now.clear();
  for (const auto& bubble : m_Scene->GetSponge().GetActiveBubbles()) {
    if (!bubble->Contains(position)) continue;
    m_Bubbles.Now.push_back(bubble);
    // A drop that stays inside a bubble for three steps pushes it in the first only. The hit
    // changes just the bubble's speed and bonus, so the list in this loop stays as it is.
    if (m_Bubbles.IsNew(bubble)) bubble->OnWaterDropHit();
  }

  std::swap(m_Dirt.Now, m_Dirt.Before);
  m_Scene->FindDirtSplatsAt(position, m_Dirt.Now);
  for (const auto& splat : m_Dirt.Now)
    if (m_Dirt.IsNew(splat) && splat->Clean(m_WaterValue)) Splash();
}

}  // namespace Kestrow::PitStop::Wash

ENGINE_CLASS(Kestrow::PitStop::Wash::WashWaterDrop)
