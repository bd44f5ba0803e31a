#pragma once

#include "playset/characters/behaviours/IRigBehaviour.h"
#include "playset/characters/behaviours/RigBehaviourMessage.h"
#include "playset/characters/rigs/PartDriverBase.h"

namespace KippoPlayset::Rigs::Behaviours {

// Runs the one current behaviour of a rig, and is its mailbox. The receivers are those on its object and
// below at the first message, so keep the socket that carries other characters elsewhere. Enabling it
// restarts the behaviour.
class RigBehaviourDriver final : public PartDriverBase, public virtual IRigBehaviourMessageDispatcher {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // May be null.
  IRigBehaviour* GetBehaviour() const { return m_Behaviour.Get(); }
  // The current one is restarted only by force.
  void SetBehaviour(IRigBehaviour* behaviour, bool force = false);

  using IRigBehaviourMessageDispatcher::DispatchMessage;
  void DispatchMessage(RigBehaviourMessage& message) override;
  void UpdateDriver() override;

  void OnEnable() override;
  void OnDisable() override;

 private:
  Engine::Ref<IRigBehaviour> m_Behaviour;
  Engine::AllInChildren<IRigBehaviourMessageReceiver> m_Receivers{this};
};

}  // namespace KippoPlayset::Rigs::Behaviours
