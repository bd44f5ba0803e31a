/*
 * Stores the new time of day before it tells the listeners, so one that calls GetTimeState
 * meanwhile gets the new time.
 */
#include "playset/scene/time/TimeStateManager.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Time {

void TimeStateManager::SetTime(TimeState timeState) {
  m_TimeState = timeState;
  m_Listeners.ForEach([&](ITimeStateListener& listener) { listener.TimeStateChanged(timeState); });
}

}  // namespace KippoPlayset::Time

ENGINE_CLASS(KippoPlayset::Time::TimeStateManager)
