/*
 * Turns taps and attaches into messages to the rig's behaviours. A tap tries a face reaction first
 * and falls back on a body reaction; an attach, of the piece or to its socket, tries a face
 * reaction by chance. Both kinds share m_TimeLastTriggered, so either one holds back the other
 * during the cool-down.
 */
#include "playset/characters/reactions/TriggerRigReaction.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void TriggerRigReaction::Declare(ClassBuilder& c) {
  c.Field("Face", &TriggerRigReaction::m_Face);
  c.Field("BodyReactionInterval", &TriggerRigReaction::m_BodyReactionInterval);
  c.Field("SocketReactionProbability", &TriggerRigReaction::m_SocketReactionProbability);
  c.Field("MessageDispatcher", &TriggerRigReaction::m_MessageDispatcher);
  c.Field("Piece", &TriggerRigReaction::m_Piece);
}

void TriggerRigReaction::OnEnable() {
  using namespace Sockets;
  m_TimeEnabled = Time::GetPhysicsTime();
  Subscribe<&Socket::OnDidAttach, &TriggerRigReaction::TriggerSocketReaction>(SocketUtil::GetSocket(m_Piece));
  Subscribe<&Socketable::OnDidAttach, &TriggerRigReaction::TriggerSocketReaction>(
      SocketableUtil::GetSocketable(m_Piece));
  Subscribe<&Core::Grabbable::OnRelease, &TriggerRigReaction::OnRelease>(
      Core::GrabbableUtil::GetGrabbable(m_Piece));
}

void TriggerRigReaction::OnRelease(Core::Grabbable&, KippoTouch::Touch& touch) {
  // If the cool-down made the face reaction fail, the body reaction fails by the same check; it
  // gets its turn when there is no face or the message had no success.
  if (touch.IsTap() && !TriggerFaceReaction()) TriggerBodyReaction();
}

// Physics time has to move on before this turns false: enabled at 2.00, it is still new for all
// that happens at 2.00.
bool TriggerRigReaction::IsNew() const { return Time::GetPhysicsTime() <= m_TimeEnabled; }

void TriggerRigReaction::TriggerSocketReaction() {
  // At the default of 0.2, about one attach in five gets through to the face.
  if (Random::Value() < m_SocketReactionProbability && !IsNew()) TriggerFaceReaction();
}

bool TriggerRigReaction::CanTriggerBodyReaction() const {
  // With an interval of 0.35 and a reaction at 10.0, a try at 10.3 is refused and one at 10.4
  // passes. The first try passes because m_TimeLastTriggered starts at minus infinity.
  return m_MessageDispatcher && m_BodyReactionInterval < Time::GetPhysicsTime() - m_TimeLastTriggered;
}

bool TriggerRigReaction::TriggerFaceReaction() {
  if (!m_Face || !CanTriggerBodyReaction()) return false;
  Rigs::Behaviours::TriggerFaceReactionMessage message;
  m_MessageDispatcher->DispatchMessage(message);
  // The receiver answers through Success. A refused message must not start the cool-down, or the
  // body reaction that follows in OnRelease would be blocked.
  if (message.Success) m_TimeLastTriggered = Time::GetPhysicsTime();
  return message.Success;
}

void TriggerRigReaction::TriggerBodyReaction() {
  if (!CanTriggerBodyReaction()) return;
  m_MessageDispatcher->DispatchMessage(Rigs::Behaviours::TriggerBodyReactionMessage());
  // No answer is read here, so the cool-down starts whether or not anything reacted.
  m_TimeLastTriggered = Time::GetPhysicsTime();
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::TriggerRigReaction)
