#include "playset/scene/time/TimeStateSwitcher.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Time {

void TimeStateSwitcher::Declare(ClassBuilder& c) {
  c.Field("TimeState", &TimeStateSwitcher::m_TimeState);
  c.Field("Grabbable", &TimeStateSwitcher::m_Grabbable);
}

void TimeStateSwitcher::OnEnable() {
  Subscribe<&Core::Grabbable::OnRelease, &TimeStateSwitcher::OnRelease>(m_Grabbable);
}

void TimeStateSwitcher::OnRelease(Core::Grabbable&, KippoTouch::Touch& touch) {
  if (auto* manager = TimeStateManager::GetInstance(); manager && touch.IsTap())
    manager->SetTime(m_TimeState);
}

}  // namespace KippoPlayset::Time

ENGINE_CLASS(KippoPlayset::Time::TimeStateSwitcher)
