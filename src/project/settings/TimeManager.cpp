/*
 * Copies three time settings between a record and the engine's clock, and holds the default record
 * for the static methods. Push overwrites the clock's values, so a Pull into another record has to
 * come first if they are to be restored.
 */
#include "project/settings/TimeManager.h"

#include "engine/frame/Clock.h"
#include "project/settings/DefaultRecord.h"

using namespace Engine;

namespace KippoApp::Content {
namespace {
DefaultRecord<TimeManager> s_DefaultTimeManager;
}

void TimeManager::Declare(ClassBuilder& c) {
  c.Field("FixedTimestep", &TimeManager::m_FixedTimestep);
  c.Field("MaximumAllowedTimestep", &TimeManager::m_MaximumAllowedTimestep);
  c.Field("TimeScale", &TimeManager::m_TimeScale);
}

TimeManager* TimeManager::GetDefaultTimeManager() { return s_DefaultTimeManager.Get(); }
void TimeManager::SetDefaultTimeManager(TimeManager* record) { s_DefaultTimeManager.Set(record); }
void TimeManager::CreateDefaultTimeManager() { s_DefaultTimeManager.Create("DefaultTimeManager"); }

// A new record sets a fixed step of 0.02 seconds, which is 50 steps per second. A further setting
// needs a line both here and in Pull.
void TimeManager::Push() {
  Time::SetFixedStep(m_FixedTimestep);
  Time::SetMaxFrameStep(m_MaximumAllowedTimestep);
  Time::SetTimeScale(m_TimeScale);
}

void TimeManager::Pull() {
  m_FixedTimestep = Time::GetFixedStep();
  m_MaximumAllowedTimestep = Time::GetMaxFrameStep();
  m_TimeScale = Time::GetTimeScale();
}

}  // namespace KippoApp::Content

ENGINE_CLASS(KippoApp::Content::TimeManager)
