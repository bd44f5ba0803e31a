/*
 * Activate stamps the physics time and UpdateBehaviour measures from that stamp, so Activate must
 * come first.
 */
#include "playset/characters/behaviours/TimeoutBehaviour.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "playset/characters/behaviours/RigBehaviourMessage.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void TimeoutBehaviour::Declare(ClassBuilder& c) { c.Field("Duration", &TimeoutBehaviour::m_Duration); }

void TimeoutBehaviour::Activate() { m_TimeActivated = Time::GetPhysicsTime(); }

void TimeoutBehaviour::UpdateBehaviour() {
  // With a duration of 1 and a start at 5, the message goes out at the first update after 6, and
  // again at later ones until Activate restarts the count.
  if (m_Duration < Time::GetPhysicsTime() - m_TimeActivated)
    RigBehaviourMessage::Dispatch(*this, TimeoutMessage());
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::TimeoutBehaviour)
