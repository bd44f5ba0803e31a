/*
 * Drives a floor that falls under its load and is flung up again from below its rest height. Each
 * step adds gravity, lets Bounce answer with the spring, and moves the floor. The step in which
 * falling turns into rising is the take-off, which stirs the riders and sets off the targets.
 */
#include "playsets/glimmet/castle/JumpSpring.h"

#include "engine/core/Fields.h"
#include "playset/characters/reactions/LockStandingLegs.h"
#include "playset/core/spots/SpotManager.h"
#include "playsets/glimmet/riding/Riders.h"

using namespace Engine;
using namespace KippoPlayset::Core;
using namespace KippoPlayset::Sockets;

namespace Glimmet::Spots::BouncyCastle {

void JumpSpring::Declare(ClassBuilder& c) {
  c.Field("Socket", &JumpSpring::m_Socket);
  c.Field("Gravity", &JumpSpring::m_Gravity);
  c.Field("JumpStrength", &JumpSpring::m_JumpStrength);
  c.Field("BounceStrength", &JumpSpring::m_BounceStrength);
  c.Field("VelocityBounds", &JumpSpring::m_VelocityBounds);
  c.Field("BottomBleedLimit", &JumpSpring::m_BottomBleedLimit);
  c.Field("TorsoMovementIntensity", &JumpSpring::m_TorsoMovementIntensity);
  c.Field("FaceReactionProbability", &JumpSpring::m_FaceReactionProbability);
  c.Field("Targets", &JumpSpring::m_Targets);
}

void JumpSpring::OnEnable() {
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  // Depth is measured down from the height that the floor has now.
  m_BaseHeight = GetMoveable().GetLocalPosition().Y;
  Subscribe<&Socket::OnWillAttach, &JumpSpring::OnWillAttach>(m_Socket);
  Subscribe<&Socket::OnWillDetach, &JumpSpring::OnWillDetach>(m_Socket);
}

void JumpSpring::SetLegsLocking(ISocketable& piece, bool isOn) {
  auto* legs = KippoPlayset::Pieces::LockStandingLegs::FindInstance(&piece);
  if (legs) legs->SetEnabled(isOn);
}

void JumpSpring::UpdateDriver() {
  Moveable& floor = GetMoveable();
  Vector2 position = floor.GetLocalPosition();
  // Without a load the floor goes straight back to rest, even in the middle of a jump.
  if (m_Socket->GetNestedChildMass() <= 0) {
    floor.SetLocalVelocity({});
    return floor.SetLocalPosition({position.X, m_BaseHeight});
  }
  float falling = floor.GetVelocity().Y - m_Gravity, velocity = Bounce(falling, m_BaseHeight - position.Y);
  // TakeOff reads the speed of the landing from the floor, so it has to run before the new speed
  // is set.
  if (falling <= 0 && velocity > 0) TakeOff();
  floor.SetVelocity({0, velocity});
  floor.ApplyVelocity();
}

float JumpSpring::Bounce(float velocity, float depth) const {
  if (depth < 0) return velocity;
  if (depth >= m_BottomBleedLimit) velocity = std::max(velocity, 0.0f);
  velocity += depth * m_BounceStrength;
  if (velocity <= 0) return velocity;
  velocity += m_JumpStrength * m_Socket->GetNestedChildMass();
  return std::min(std::max(velocity, m_VelocityBounds.X), m_VelocityBounds.Y);
}

void JumpSpring::TakeOff() {
  Moveable& floor = GetMoveable();
  Moveable::TriggerAccelerationEvent(&floor, {0, -floor.GetVelocity().Y * m_TorsoMovementIntensity});
  for (const JumpReaction& target : m_Targets) target.ApplyForce(m_Socket->GetNestedChildMass());
  Riders::TriggerFaceReactions(m_Socket.Get(), m_FaceReactionProbability);
}

}  // namespace Glimmet::Spots::BouncyCastle

ENGINE_CLASS(Glimmet::Spots::BouncyCastle::JumpSpring)
