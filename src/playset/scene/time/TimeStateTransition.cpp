#include "playset/scene/time/TimeStateTransition.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Time {

void TimeStateTransition::OnEnable() {
  TimeStateManager* manager = TimeStateManager::GetInstance();
  RegisterWith(manager);
  if (m_IsUnderWay && manager) TimeStateChanged(manager->GetTimeState());
}

void TimeStateTransition::TimeStateChanged(TimeState timeState) {
  m_TimeState = timeState;
  m_IsUnderWay = m_NeedsStep = true;
  // A scene that ends may let go of the sun when this object is off already. It goes on in OnEnable, if ever.
  if (!m_Task.IsRunning() && GetSceneObject().IsActive()) m_Task = StartTask(Run());
}

FrameTask TimeStateTransition::Run() {
  while (m_NeedsStep) {
    m_NeedsStep = Step();
    co_await NextFrame();
  }
  Finish();
  m_IsUnderWay = false;
}

void SprungTimeStateTransition::Declare(ClassBuilder& c) {
  c.Field("Response", &SprungTimeStateTransition::m_Response);
  c.Field("Damping", &SprungTimeStateTransition::m_Damping);
}

bool TimeStateBlend::Step() {
  float gap = Spring(m_Progress, m_Velocity, GetTarget());
  Show(Clamp01(m_Progress));
  // It is at rest only once both are small: the speed passes zero where a dusk turns round.
  return std::abs(gap) > 1e-4f || std::abs(m_Velocity) > 1e-4f;
}

void TimeStateBlend::Finish() {
  m_Velocity = 0;
  m_Progress = GetTarget();
  Show(m_Progress);
}

}  // namespace KippoPlayset::Time
