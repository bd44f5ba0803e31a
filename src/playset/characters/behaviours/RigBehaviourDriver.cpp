/*
 * Holds one behaviour and passes it the rig's updates, while messages go to the receivers instead.
 * A receiver may change the behaviour in the middle of a dispatch; the remaining receivers still
 * get the message.
 */
#include "playset/characters/behaviours/RigBehaviourDriver.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void RigBehaviourDriver::Declare(ClassBuilder& c) {
  PartDriverBase::Declare(c);
  c.Field("Behaviour", &RigBehaviourDriver::m_Behaviour);
}

void RigBehaviourDriver::OnEnable() {
  // OnDisable keeps the pointer, so without force this would return early and leave the behaviour
  // inactive. Deactivate therefore also runs before this Activate.
  SetBehaviour(GetBehaviour(), true);
  PartDriverBase::OnEnable();
}

void RigBehaviourDriver::OnDisable() {
  if (m_Behaviour) m_Behaviour->Deactivate();
}

void RigBehaviourDriver::SetBehaviour(IRigBehaviour* behaviour, bool force) {
  if (!force && m_Behaviour == behaviour) return;
  if (m_Behaviour) m_Behaviour->Deactivate();
  // Stored before Activate, so a behaviour that switches state from within its own activation
  // replaces itself correctly.
  m_Behaviour = behaviour;
  if (behaviour) behaviour->Activate();
}

void RigBehaviourDriver::UpdateDriver() {
  if (m_Behaviour) m_Behaviour->UpdateBehaviour();
}

void RigBehaviourDriver::DispatchMessage(RigBehaviourMessage& message) {
  for (IRigBehaviourMessageReceiver& receiver : m_Receivers) receiver.ReceiveMessage(message);
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::RigBehaviourDriver)
