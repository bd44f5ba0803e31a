/*
 * Turns the character's messages into opening and closing one mouth, and ignores those that
 * concern neither.
 */
#include "playset/characters/eating/EatingMouthActivator.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void EatingMouthActivator::Declare(ClassBuilder& c) { c.Field("Mouth", &EatingMouthActivator::m_Mouth); }

void EatingMouthActivator::ReceiveMessage(Rigs::Behaviours::RigBehaviourMessage& message) {
  using namespace Rigs::Behaviours;
  if (!m_Mouth) return;
  const auto* focus = message.As<LookTargetFocusMessage>();
  const auto* sleep = message.As<TriggerSleepMessage>();
  // Focus on something inedible leaves the mouth as it is. So does a sleep message for waking up:
  // the mouth then waits for the next edible focus.
  if (focus && focus->IsEdible())
    m_Mouth->Activate();
  else if (message.As<LookTargetDefocusMessage>() || message.As<TriggerEatReactionMessage>() ||
           (sleep && sleep->IsSleep))
    m_Mouth->Deactivate();
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::EatingMouthActivator)
