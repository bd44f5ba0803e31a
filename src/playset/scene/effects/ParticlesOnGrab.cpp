#include "playset/scene/effects/ParticlesOnGrab.h"

#include "engine/core/Fields.h"
#include "playset/core/grabbing/IGrabbable.h"

using namespace Engine;

namespace KippoPlayset::Effects {

using Core::Grabbable;

void ParticlesOnGrab::Declare(ClassBuilder& c) {
  c.Field("TriggerOnGrab", &ParticlesOnGrab::m_TriggerOnGrab);
  c.Field("TriggerOnRelease", &ParticlesOnGrab::m_TriggerOnRelease);
  c.Field("Grabbable", &ParticlesOnGrab::m_Grabbable);
  c.Field("GrabbableSockets", &ParticlesOnGrab::m_GrabbableSockets);
  c.Field("ParallaxParticles", &ParticlesOnGrab::m_ParallaxParticles);
}

void ParticlesOnGrab::OnEnable() {
  Watch(m_Grabbable.Get());
  for (const Ref<Sockets::Socket>& socket : m_GrabbableSockets) {
    Subscribe<&Sockets::Socket::OnDidAttach, &ParticlesOnGrab::OnDidAttach>(socket);
    Subscribe<&Sockets::Socket::OnDidDetach, &ParticlesOnGrab::OnDidDetach>(socket);
  }
}

void ParticlesOnGrab::Watch(Grabbable* grabbable) {
  Subscribe<&Grabbable::OnGrab, &ParticlesOnGrab::OnGrab>(grabbable);
  Subscribe<&Grabbable::OnRelease, &ParticlesOnGrab::OnRelease>(grabbable);
}

void ParticlesOnGrab::OnDidAttach(Sockets::Socket&, Sockets::ISocketable& piece) {
  Watch(Core::GrabbableUtil::GetGrabbable(piece));
}

void ParticlesOnGrab::OnDidDetach(Sockets::Socket&, Sockets::ISocketable& piece) {
  OnRelease();
  Grabbable* grabbable = Core::GrabbableUtil::GetGrabbable(piece);
  Unsubscribe<&Grabbable::OnGrab, &ParticlesOnGrab::OnGrab>(grabbable);
  Unsubscribe<&Grabbable::OnRelease, &ParticlesOnGrab::OnRelease>(grabbable);
}

void ParticlesOnGrab::OnGrab() {
  ++m_GrabCount;
  ApplyTrigger(m_ParallaxParticles.Get(), m_TriggerOnGrab);
}

void ParticlesOnGrab::OnRelease() {
  m_GrabCount = std::max(0, m_GrabCount - 1);
  if (m_GrabCount == 0) ApplyTrigger(m_ParallaxParticles.Get(), m_TriggerOnRelease);
}

}  // namespace KippoPlayset::Effects

ENGINE_CLASS(KippoPlayset::Effects::ParticlesOnGrab)
