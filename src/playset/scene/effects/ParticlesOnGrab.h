#pragma once

#include <vector>

#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/sockets/Socket.h"
#include "playset/scene/effects/ParallaxParticles.h"

namespace KippoPlayset::Effects {

// Base of the components that play, pause or stop an effect at each grab and release of a grabbable or of a
// piece in some sockets. A piece that leaves its socket counts as released.
class GrabParticles : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void OnDisable() override { m_GrabCount = 0; }

 protected:
  virtual bool WaitsForLastFinger() const = 0;

 private:
  void Watch(Core::Grabbable* grabbable);
  void OnDidAttach(Sockets::Socket&, Sockets::ISocketable& piece);
  void OnDidDetach(Sockets::Socket&, Sockets::ISocketable& piece);
  void OnGrab();
  void OnRelease();

  ParticleTrigger m_TriggerOnGrab = ParticleTrigger::None, m_TriggerOnRelease = ParticleTrigger::None;
  Engine::Ref<Core::Grabbable> m_Grabbable;
  std::vector<Engine::Ref<Sockets::Socket>> m_GrabbableSockets;
  Engine::OnSelf<ParallaxParticles> m_ParallaxParticles{this};
  int m_GrabCount = 0;
};

// Answers a release only when the last finger has let go.
class ParticlesOnGrab final : public GrabParticles {
  bool WaitsForLastFinger() const override { return true; }
};

}  // namespace KippoPlayset::Effects
