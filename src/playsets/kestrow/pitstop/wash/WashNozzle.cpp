/*
 * Runs the spray tool as a small state machine, whose changes all go through SetState. A finger
 * leads to Dragging, where each frame follows it and spawns drops from a pool; when it lifts, the
 * nozzle glides back upright to its parent's origin and waits there. Exiting starts the task that
 * leaves the stop, and sends the nozzle home if that is refused.
 */
#include "playsets/kestrow/pitstop/wash/WashNozzle.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "playsets/kestrow/common/helpers/Directions.h"
#include "playsets/kestrow/pitstop/wash/WashSceneController.h"
#include "playsets/kestrow/pitstop/wash/WashSponge.h"
#include "playsets/kestrow/pitstop/wash/WashWaterDrop.h"
#include "touch/TouchArea.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {

void WashNozzle::Declare(ClassBuilder& c) {
  c.Field("OutputOffset", &WashNozzle::m_OutputOffset);
  c.Field("WaterSprayRate", &WashNozzle::m_WaterSprayRate);
  c.Field("WaterSpraySpeed", &WashNozzle::m_WaterSpraySpeed);
  c.Field("WaterDropTemplate", &WashNozzle::m_WaterDropTemplate);
  c.Field("WaterDropPoolSize", &WashNozzle::m_WaterDropPoolSize);
  c.Field("WaterSplashTemplate", &WashNozzle::m_WaterSplashTemplate);
  c.Field("WaterSplashPoolSize", &WashNozzle::m_WaterSplashPoolSize);
  c.Method("DestroyAllWaterDrops", &WashNozzle::DestroyAllWaterDrops);
}

void WashNozzle::SetUpTouchArea(KippoTouch::TouchArea& area) const {
  area.SetTouchAnywhere(true);
  area.SetPriority(-2);
}

void WashNozzle::DestroyAllWaterDrops() {
  if (m_WaterDropPool) m_WaterDropPool->DestroyAll();
}

void WashNozzle::OnEnable() {
  WashTool::OnEnable();
  if (!m_WaterDropPool) {
    SceneObject& holder = *GetSceneObject().GetParent();
    m_WaterDropPool = CreatePool({&m_WaterDropTemplate, 1}, m_WaterDropPoolSize, holder);
    m_WaterSplashPool = CreatePool({&m_WaterSplashTemplate, 1}, m_WaterSplashPoolSize, holder);
  }
  SetState(State::Waiting);
}

void WashNozzle::SetState(State state) {
  // A repeated state does nothing, so the sound is not faded in again and no second exit task
  // starts. The first Waiting gets through because the state begins as Unknown.
  if (state == m_State || (state == State::Dragging && !CheckTouch())) return;
  m_State = state;
  if (state == State::Dragging) {
    m_AudioSet->FadeIn("Spray Loop", 0.5f);
    return;
  }
  // Every state but Dragging lets go of the finger, as the base's CanBePickedUp refuses a new one
  // while m_Touch is set.
  m_Touch = nullptr;
  m_AudioSet->FadeOut("Spray Loop", state == State::Waiting ? 0.5f : 1);
  if (state == State::Waiting) {
    m_WaterSprayAccumulator = 0;
    RestartPulse();
  }
  if (state == State::Exiting) StartTask(ExitAsync());
}

void WashNozzle::OnPickedUp() {
  m_AudioSet->Play("Pick Up");
  SetState(State::Dragging);
}

void WashNozzle::OnFrame() {
  UpdatePulse(m_State == State::Waiting && m_Scene->GetSponge().HasActiveBubbles());
  if (m_State == State::Dragging) {
    UpdateDrag();
  } else if (m_State == State::ReturningToWait) {
    RotateTowards(0);
    MoveTowards(GetHome(), SmoothTimeNonDrag);
    if (IsAtHome(0.0001f)) SetState(State::Waiting);
  }
}

void WashNozzle::RotateTowards(const Transform& target) {
  const Vector2 way = (target.GetPosition() - GetTransform().GetPosition()).XY();
  // Upright it points down.
  RotateTowards(std::clamp(DeltaAngle(-90, GetDegrees(way)), -45.0f, 45.0f));
}

void WashNozzle::UpdateDrag() {
  if (!m_Touch.IsDown()) return SetState(State::ReturningToWait);
  // The finger ends up halfway between its origin and the water.
  MoveTowards(ClampDragPoint(FollowFinger(m_OutputOffset->GetLocalPosition().XY() * -0.5f)), SmoothTimeDrag);
  // At 120 drops a second a frame of 0.02 seconds adds 2.4: two drops leave, and 0.4 is kept for
  // the next frame. A long frame thus makes up for its length.
  m_WaterSprayAccumulator += Time::GetFrameStep() * m_WaterSprayRate;
  for (; m_WaterSprayAccumulator > 1; --m_WaterSprayAccumulator) SpawnWaterDrop();
}

Vector2 WashNozzle::ClampDragPoint(Vector2 point) {
  // The bounds change as the nozzle tilts, so the greatest height so far is used and the limit
  // does not waver. With the floor's top at -3 and a height of 2, y stays at -1 or more.
  m_BoundsMaxY = std::max(m_BoundsMaxY, GetTouchArea().GetBounds().Size().Y);
  return {point.X, std::max(point.Y, m_Scene->GetFloorCollider().GetBounds().Max().Y + m_BoundsMaxY)};
}

void WashNozzle::SpawnWaterDrop() {
  SceneObject* drop = m_WaterDropPool->Spawn(m_OutputOffset->GetPosition());
  if (!drop) return;
  drop->GetTransform().SetUp(GetTransform().GetUp());
  // Up to about 14 degrees to either side of the nozzle's -y. The length is made 1, so that drops
  // at the edge are no faster.
  const Vector2 direction = Vector2(Random::Range(-0.25f, 0.25f), -1).Normalized();
  if (auto* water = drop->GetComponent<WashWaterDrop>())
    water->SetVelocity(drop->GetTransform().DirectionToScene(direction * m_WaterSpraySpeed).XY());
}

}  // namespace Kestrow::PitStop::Wash

ENGINE_CLASS(Kestrow::PitStop::Wash::WashNozzle)
