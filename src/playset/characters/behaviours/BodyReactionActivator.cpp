/*
 * Activates its behaviour directly, without going through the driver, so the driver's current
 * behaviour stays in place. It is not deactivated here, so Activate may come several times in a
 * row.
 */
#include "playset/characters/behaviours/BodyReactionActivator.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void BodyReactionActivator::Declare(ClassBuilder& c) {
  c.Field("BodyReaction", &BodyReactionActivator::m_BodyReaction);
}

void BodyReactionActivator::ReceiveMessage(RigBehaviourMessage& message) {
  if (m_BodyReaction && message.As<TriggerBodyReactionMessage>()) m_BodyReaction->Activate();
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::BodyReactionActivator)
