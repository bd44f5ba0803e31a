/*
 * Listens to its socket and passes the trigger chosen for attaching or detaching on to one effect,
 * which is not handed to the piece.
 */
#include "playset/scene/effects/ParticlesOnAttach.h"

#include "engine/core/Fields.h"
#include "playset/core/sockets/Socket.h"

using namespace Engine;

namespace KippoPlayset::Effects {

void ParticlesOnAttach::Declare(ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("OnAttach", &ParticlesOnAttach::m_OnAttach);
  c.Field("OnDetach", &ParticlesOnAttach::m_OnDetach);
  c.Field("ParallaxParticles", &ParticlesOnAttach::m_ParallaxParticles);
}

// The handlers take no arguments, as it makes no difference which piece came or went.
void ParticlesOnAttach::OnEnable() {
  Subscribe<&Sockets::Socket::OnDidAttach, &ParticlesOnAttach::OnDidAttach>(GetSocket());
  Subscribe<&Sockets::Socket::OnDidDetach, &ParticlesOnAttach::OnDidDetach>(GetSocket());
}

}  // namespace KippoPlayset::Effects

ENGINE_CLASS(KippoPlayset::Effects::ParticlesOnAttach)
