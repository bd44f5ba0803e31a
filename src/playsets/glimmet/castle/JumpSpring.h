#pragma once

#include "playset/core/motion/Moveable.h"
#include "playset/core/sockets/Socket.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playsets/glimmet/effects/ForceUtil.h"

namespace Glimmet::Spots::BouncyCastle {

// A socket that jumps with whatever is in it, the higher the heavier that is. Each take-off shakes the riders
// and pushes the decorations. Empty, it rests at the height at which it was enabled.
class JumpSpring final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  using JumpReaction = Effects::ForceUtil::ForceTarget;

  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;
  void UpdateDriver() override;

 private:
  KippoPlayset::Core::Moveable& GetMoveable() const {
    return Engine::Require<KippoPlayset::Core::Moveable>(*m_Socket);
  }
  // What the floor makes of a vertical velocity, at a depth below its rest.
  float Bounce(float velocity, float depth) const;
  void TakeOff();
  // Legs dangle while they jump.
  void OnWillAttach(KippoPlayset::Sockets::Socket&, KippoPlayset::Sockets::ISocketable& piece) {
    SetLegsLocking(piece, false);
  }
  void OnWillDetach(KippoPlayset::Sockets::Socket&, KippoPlayset::Sockets::ISocketable& piece) {
    SetLegsLocking(piece, true);
  }
  static void SetLegsLocking(KippoPlayset::Sockets::ISocketable& piece, bool isOn);

  // Its object has a Moveable.
  Engine::InParents<KippoPlayset::Sockets::Socket> m_Socket{this};
  // Velocities that a step adds: downwards; upwards for each unit of mass; upwards for each unit of depth.
  float m_Gravity = 0, m_JumpStrength = 0, m_BounceStrength = 0;
  // Of a take-off.
  Engine::Vector2 m_VelocityBounds;
  // The depth at which it sinks no further.
  float m_BottomBleedLimit = 0;
  float m_TorsoMovementIntensity = 0;
  float m_FaceReactionProbability = 0.3f;
  // Each is pushed by the mass that jumps.
  std::vector<JumpReaction> m_Targets;
  float m_BaseHeight = 0;
};

}  // namespace Glimmet::Spots::BouncyCastle
