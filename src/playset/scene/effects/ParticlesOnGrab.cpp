/*
 * Turns grabs and releases into triggers for one effect. Watch subscribes to the fixed grabbable
 * and to that of each piece that enters a listed socket; OnDidDetach undoes it for a piece that
 * leaves. Whatever is held now is in m_Held, from which Release decides, together with
 * WaitsForLastFinger, if the trigger is due.
 */
#include "playset/scene/effects/ParticlesOnGrab.h"

#include "engine/core/Fields.h"
#include "playset/core/grabbing/IGrabbable.h"

using namespace Engine;

namespace KippoPlayset::Effects {

using Core::Grabbable;

void GrabParticles::Declare(ClassBuilder& c) {
  c.Field("TriggerOnGrab", &GrabParticles::m_TriggerOnGrab);
  c.Field("TriggerOnRelease", &GrabParticles::m_TriggerOnRelease);
  c.Field("Grabbable", &GrabParticles::m_Grabbable);
  c.Field("GrabbableSockets", &GrabParticles::m_GrabbableSockets);
  c.Field("ParallaxParticles", &GrabParticles::m_ParallaxParticles);
}

void GrabParticles::OnEnable() {
  Watch(m_Grabbable.Get());
  for (const Ref<Sockets::Socket>& socket : m_GrabbableSockets) {
    Subscribe<&Sockets::Socket::OnDidAttach, &GrabParticles::OnDidAttach>(socket);
    Subscribe<&Sockets::Socket::OnDidDetach, &GrabParticles::OnDidDetach>(socket);
  }
}

void GrabParticles::Watch(Grabbable* grabbable) {
  Subscribe<&Grabbable::OnGrab, &GrabParticles::OnGrab>(grabbable);
  Subscribe<&Grabbable::OnRelease, &GrabParticles::OnRelease>(grabbable);
}

void GrabParticles::OnDidAttach(Sockets::Socket&, Sockets::ISocketable& piece) {
  Watch(Core::GrabbableUtil::GetGrabbable(piece));
}

void GrabParticles::OnDidDetach(Sockets::Socket&, Sockets::ISocketable& piece) {
  Grabbable* grabbable = Core::GrabbableUtil::GetGrabbable(piece);
  if (!grabbable) return;
  // Once unsubscribed, a release of this piece would not be heard, and it would stay in m_Held for
  // good.
  Release(*grabbable);
  Unsubscribe<&Grabbable::OnGrab, &GrabParticles::OnGrab>(grabbable);
  Unsubscribe<&Grabbable::OnRelease, &GrabParticles::OnRelease>(grabbable);
}

void GrabParticles::OnGrab(Grabbable& grabbable, KippoTouch::Touch&) {
  m_Held.Add(grabbable);
  ApplyTrigger(m_ParallaxParticles.Get(), m_TriggerOnGrab);
}

void GrabParticles::Release(Grabbable& grabbable) {
  m_Held.Remove(grabbable);
  // With two pieces held, a subclass that waits ignores the first release, as one piece is still
  // in the set, and answers the second.
  if (m_Held.IsEmpty() || !WaitsForLastFinger()) ApplyTrigger(m_ParallaxParticles.Get(), m_TriggerOnRelease);
}

}  // namespace KippoPlayset::Effects

ENGINE_CLASS(KippoPlayset::Effects::ParticlesOnGrab)
