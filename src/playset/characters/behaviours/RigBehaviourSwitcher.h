#pragma once

#include "playset/characters/behaviours/ILookBehaviour.h"
#include "playset/characters/behaviours/RigBehaviourDriver.h"

namespace KippoPlayset::Rigs::Behaviours {

// The state machine of a character: it turns messages into the behaviour of the driver on its object. A face
// reaction interrupts only idling and sleep; all else is obeyed in any state. Each state may be left out.
class RigBehaviourSwitcher final : public Engine::Component, public virtual IRigBehaviourMessageReceiver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ReceiveMessage(RigBehaviourMessage& message) override;

 private:
  bool IsIn(const Engine::Ref<IRigBehaviour>& state) const;
  // False, and nothing happens, when that state is left out.
  bool SwitchTo(const Engine::Ref<IRigBehaviour>& state);

  Engine::Ref<IRigBehaviour> m_IdleState, m_LookState, m_EatReactionState, m_FaceReactionState, m_SleepState;
  Engine::OnSelf<RigBehaviourDriver> m_BehaviourDriver{this};
  Engine::InChildren<ILookBehaviour> m_LookBehaviour{this};
};

}  // namespace KippoPlayset::Rigs::Behaviours
