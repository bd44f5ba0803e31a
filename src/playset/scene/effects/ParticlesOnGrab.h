#pragma once

#include <vector>

#include "playset/collections/RefSet.h"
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
  void OnDisable() override { m_Held = {}; }

 protected:
  virtual bool WaitsForLastFinger() const = 0;

 private:
  void Watch(Core::Grabbable* grabbable);
  void OnDidAttach(Sockets::Socket&, Sockets::ISocketable& piece);
  void OnDidDetach(Sockets::Socket&, Sockets::ISocketable& piece);
  void OnGrab(Core::Grabbable& grabbable, KippoTouch::Touch&);
  void OnRelease(Core::Grabbable& grabbable, KippoTouch::Touch&) { Release(grabbable); }
  void Release(Core::Grabbable& grabbable);

  ParticleTrigger m_TriggerOnGrab = ParticleTrigger::None, m_TriggerOnRelease = ParticleTrigger::None;
  Engine::Ref<Core::Grabbable> m_Grabbable;
  std::vector<Engine::Ref<Sockets::Socket>> m_GrabbableSockets;
  Engine::OnSelf<ParallaxParticles> m_ParallaxParticles{this};
  // Not a count of grabs and releases: a second finger takes a grabbable over without a release.
  Utils::Collections::RefSet<Core::Grabbable> m_Held;
};

// Answers a release only when the last finger has let go.
class ParticlesOnGrab final : public GrabParticles {
  bool WaitsForLastFinger() const override { return true; }
};

}  // namespace KippoPlayset::Effects
