#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/motion/IForceable.h"
#include "playset/core/sockets/Socket.h"

namespace Glimmet::Effects {

// A sink that throws the piece in a socket up into another one, mostly the air. Any force does, a stronger
// one faster.
class DetachOnForce final : public Engine::Component, public virtual KippoPlayset::Core::IForceable {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ApplyForce(Engine::Vector2 force) override;

 private:
  Engine::InParents<KippoPlayset::Sockets::Socket> m_SourceSocket{this};
  Engine::Ref<KippoPlayset::Sockets::Socket> m_DestinationSocket;
  // Forces in the first range give speeds in the second.
  Engine::Vector2 m_InputForceRange, m_LaunchForceOutputRange;
  // In degrees from straight up, against the clock.
  Engine::Vector2 m_LaunchAngleOutputRange;
  bool m_IgnoreEdibles = true, m_IgnoreTrashables = true;
};

}  // namespace Glimmet::Effects
