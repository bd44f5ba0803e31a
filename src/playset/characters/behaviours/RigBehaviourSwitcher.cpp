/*
 * Maps each kind of message to a state and hands that state to the driver, whose current behaviour
 * is the only record of where the character is. SetBehaviour is not forced here, so a message that
 * leads to the state already running does not restart it.
 */
#include "playset/characters/behaviours/RigBehaviourSwitcher.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void RigBehaviourSwitcher::Declare(ClassBuilder& c) {
  c.Field("IdleState", &RigBehaviourSwitcher::m_IdleState);
  c.Field("LookState", &RigBehaviourSwitcher::m_LookState);
  c.Field("EatReactionState", &RigBehaviourSwitcher::m_EatReactionState);
  c.Field("FaceReactionState", &RigBehaviourSwitcher::m_FaceReactionState);
  c.Field("SleepState", &RigBehaviourSwitcher::m_SleepState);
  c.Field("BehaviourDriver", &RigBehaviourSwitcher::m_BehaviourDriver);
  c.Field("LookBehaviour", &RigBehaviourSwitcher::m_LookBehaviour);
}

bool RigBehaviourSwitcher::IsIn(const Ref<IRigBehaviour>& state) const {
  // Without the first test, a state that is left out would equal a driver that has no behaviour.
  return state && state == m_BehaviourDriver->GetBehaviour();
}

bool RigBehaviourSwitcher::SwitchTo(const Ref<IRigBehaviour>& state) {
  if (!state) return false;
  m_BehaviourDriver->SetBehaviour(state.Get());
  return true;
}

void RigBehaviourSwitcher::ReceiveMessage(RigBehaviourMessage& message) {
  if (auto* focus = message.As<LookTargetFocusMessage>()) {
    // Without a look behaviour the message is dropped and the current state goes on.
    if (!m_LookBehaviour) return;
    // The target is set first, so it is in place when the look state activates. If that state
    // already runs, this line alone brings the new target.
    m_LookBehaviour->SetTarget(focus->Target);
    m_BehaviourDriver->SetBehaviour(m_LookState.Get());
  } else if (message.As<LookTargetDefocusMessage>() || message.As<TimeoutMessage>()) {
    SwitchTo(m_IdleState);
  } else if (message.As<TriggerEatReactionMessage>()) {
    // Without an eat reaction the character goes to idle instead of staying, for example, in its
    // look state.
    if (!SwitchTo(m_EatReactionState)) SwitchTo(m_IdleState);
  } else if (auto* face = message.As<TriggerFaceReactionMessage>()) {
    // Success is set only after a real switch, so the sender can read it as soon as Dispatch
    // returns. During an eat reaction it stays false.
    if ((IsIn(m_IdleState) || IsIn(m_SleepState)) && SwitchTo(m_FaceReactionState)) face->Success = true;
  } else if (auto* sleep = message.As<TriggerSleepMessage>()) {
    // Sleep is entered from any state, but waking matters only while asleep: a wake message does
    // not break off a look.
    if (sleep->IsSleep)
      SwitchTo(m_SleepState);
    else if (IsIn(m_SleepState))
      SwitchTo(m_IdleState);
  }
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::RigBehaviourSwitcher)
