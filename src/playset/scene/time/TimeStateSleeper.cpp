/*
 * Turns each report of the time of day into a sleep message, true at night and false by day, also
 * when the time is the same as before.
 */
#include "playset/scene/time/TimeStateSleeper.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Time {

void TimeStateSleeper::Declare(ClassBuilder& c) {
  c.Field("MessageDispatcher", &TimeStateSleeper::m_MessageDispatcher);
}

void TimeStateSleeper::TimeStateChanged(TimeState timeState) {
  if (m_MessageDispatcher)
    m_MessageDispatcher->DispatchMessage(
        Rigs::Behaviours::TriggerSleepMessage(timeState == TimeState::Night));
}

}  // namespace KippoPlayset::Time

ENGINE_CLASS(KippoPlayset::Time::TimeStateSleeper)
