#pragma once

#include "playset/characters/behaviours/IRigBehaviour.h"
#include "playset/characters/behaviours/RigBehaviourMessage.h"

namespace KippoPlayset::Rigs::Behaviours {

// Answers a TriggerBodyReactionMessage by activating a behaviour, such as an Impulse, beside the current one.
// That behaviour is never updated.
class BodyReactionActivator final : public Engine::Component, public virtual IRigBehaviourMessageReceiver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ReceiveMessage(RigBehaviourMessage& message) override;

 private:
  Engine::Ref<IRigBehaviour> m_BodyReaction;
};

}  // namespace KippoPlayset::Rigs::Behaviours
