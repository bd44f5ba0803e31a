/*
 * Answers events with a force of fixed direction and random strength. The derived sources differ
 * in what calls ApplyTapForce: a touch, a piece that arrives or an animation.
 */
#include "playsets/glimmet/effects/RandomForceSources.h"

#include "engine/core/Random.h"

using namespace Engine;

namespace Glimmet::Effects {

void RandomForceSource::Declare(ClassBuilder& c) {
  c.Field("ForceMagnitude", &RandomForceSource::m_ForceMagnitude);
  c.Field("Targets", &RandomForceSource::m_Targets);
  c.Field("Direction", &RandomForceSource::m_Direction);
}

void RandomForceSource::ApplyTapForce() {
  // Drawn before Send runs: if 1.5 comes up and the direction is down, each target gets (0, -1.5).
  ForceUtil::Send(m_Targets, ForceUtil::GetForceVector(m_Direction) *
                                 Random::Range(m_ForceMagnitude.X, m_ForceMagnitude.Y));
}

void ForceOnAttach::Declare(ClassBuilder& c) {
  RandomForceSource::Declare(c);
  c.Field("Socket", &ForceOnAttach::m_Socket);
}

void ForceOnAttach::OnEnable() {
  Subscribe<&KippoPlayset::Sockets::Socket::OnDidAttachInChildren, &RandomForceSource::ApplyTapForce>(
      m_Socket);
}

void ForceOnAnimationEvent::Declare(ClassBuilder& c) {
  RandomForceSource::Declare(c);
  // Registered by name, so that an animation event can call it.
  c.Method("TriggerForce", &ForceOnAnimationEvent::TriggerForce);
}

}  // namespace Glimmet::Effects

// The sensor template is registered through its two concrete classes.
ENGINE_CLASS(Glimmet::Effects::ForceOnTouch)
ENGINE_CLASS(Glimmet::Effects::ForceOnBlockableTouch)
ENGINE_CLASS(Glimmet::Effects::ForceOnAttach)
ENGINE_CLASS(Glimmet::Effects::ForceOnAnimationEvent)
