/*
 * Plays a particle template by making a new copy for each Play. The last copy is held in
 * m_CurrentSystem, which turns null once that copy has destroyed itself, so it is checked before
 * use. When the carrying piece leaves a socket, the running copy is handed to the layer of the old
 * socket; when the piece attaches again, a fresh copy takes over for the time that is left.
 */
#include "playset/scene/effects/ParallaxParticles.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playset/core/sockets/Socket.h"
#include "playset/scene/effects/WaitAndDestroyParticleSystem.h"

using namespace Engine;

namespace KippoPlayset::Effects {

using KippoUtils::Depth::Layer;

void ParallaxEffect::Declare(ClassBuilder& c) {
  c.Field("ParticleSystem", &ParallaxEffect::m_ParticleSystem);
  c.Field("DefaultParallaxSpace", &ParallaxEffect::m_DefaultParallaxSpace);
  c.Method("Play", &ParallaxEffect::Play);
  c.Method("Stop", &ParallaxEffect::Stop);
}

void ParallaxParticles::Declare(ClassBuilder& c) {
  ParallaxEffect::Declare(c);
  c.Field("Socketable", &ParallaxParticles::m_Socketable);
}

// OnEnable subscribes to the piece that is set at that moment, so one given later would not be
// heard.
void ParallaxParticles::Imitate(const ParallaxParticles& other, Sockets::Socketable& piece) {
  m_ParticleSystem = other.m_ParticleSystem;
  m_DefaultParallaxSpace = other.m_DefaultParallaxSpace;
  m_Socketable = &piece;
}

void ParallaxParticles::OnEnable() {
  Subscribe<&Sockets::Socketable::OnDidDetach, &ParallaxParticles::OnUnsocketed>(m_Socketable);
  Subscribe<&Sockets::Socketable::OnDidAttach, &ParallaxParticles::OnDidAttach>(m_Socketable);
}

void ParallaxEffect::Play() {
  Stop();
  // A refused copy leaves this null; the older copy was already stopped above and dies on its own.
  m_CurrentSystem = NewParticles();
  if (m_CurrentSystem) m_CurrentSystem->Play();
}

void ParallaxEffect::Stop() {
  if (m_CurrentSystem) m_CurrentSystem->Stop();
}

void ParallaxEffect::Pause() {
  if (m_CurrentSystem) m_CurrentSystem->Pause();
}

void ParallaxEffect::OnUnsocketed(Sockets::Socket& socket, Sockets::Socketable&) {
  // It stays m_CurrentSystem, because OnDidAttach still has to read from it how much of its time
  // has passed.
  if (m_CurrentSystem) socket.GetLayer()->Add(Require<Layer>(*m_CurrentSystem));
}

// All the checks come before the clone, so a refusal leaves nothing behind in the scene. Being
// switched off is the one refusal without a warning.
ParticleEmitter* ParallaxEffect::NewParticles() {
  if (!IsActiveAndEnabled()) return nullptr;
  auto refuse = [&](std::string_view warning) {
    Log::Warning(this, warning, GetName());
    return nullptr;
  };
  if (!m_ParticleSystem) return refuse("Trying to instantiate a null Parallax Particle system on {0}.");
  if (!m_ParticleSystem->GetComponent<Layer>()) return refuse("Particle object must have a layer!");
  auto* layer = GetComponent<Layer>();
  if (!layer) return refuse("Particles' parent must have a layer!");

  ParticleEmitter& copy = Clone(*m_ParticleSystem, &GetSceneObject());
  copy.SetName("Particle : " + GetName());
  // The copy sits at this object's origin but keeps the depth offset of the template.
  copy.GetTransform().SetLocalPosition({0, 0, copy.GetTransform().GetLocalPosition().Z});
  copy.GetSceneObject().SetActive(true);
  layer->Add(Require<Layer>(copy));

  // Not cached: a piece takes its effects from depth to depth.
  Component* space = GetComponentInParents<Parallax::ParallaxTransform>();
  // With neither a ParallaxTransform above nor a default, the particles are anchored to this
  // object and move with it.
  if (!space) space = m_DefaultParallaxSpace.Get();
  for (ParticleEmitter* emitter : copy.GetComponentsInChildren<ParticleEmitter>(true))
    emitter->SetSpace(ParticleSpace::Anchor, &(space ? space : this)->GetTransform());
  // It is added before the caller plays the copy, so it is already listening when the emitter
  // stops.
  copy.GetSceneObject().AddComponent<WaitAndDestroyParticleSystem>();
  return &copy;
}

// Only an effect that still emits is carried on. If no fresh copy can be made, the old one is left
// running.
void ParallaxParticles::OnDidAttach() {
  ParticleEmitter* old = m_CurrentSystem.Get();
  ParticleEmitter* fresh = old && old->IsEmitting() ? NewParticles() : nullptr;
  if (!fresh) return;
  auto from = old->GetComponentsInChildren<ParticleEmitter>(),
       to = fresh->GetComponentsInChildren<ParticleEmitter>();
  // Emitters are paired by their order, which agrees as both are copies of one template. One that
  // does not loop gets only the rest of its time: a duration of 3 at time 2 gives 1, and never
  // less than 0. The old copy is stopped after this, once its times have been read.
  for (size_t i = 0; i < std::min(from.size(), to.size()); ++i)
    if (const ParticleEmission& emission = from[i]->GetEmission(); !emission.Loop)
      to[i]->GetEmission().Duration = std::max(0.0f, emission.Duration - from[i]->GetTime());
  old->Stop();
  fresh->Play();
  m_CurrentSystem = fresh;
}

void ApplyTrigger(ParallaxParticles* particles, ParticleTrigger trigger) {
  if (!particles) return;
  if (trigger == ParticleTrigger::Play) particles->Play();
  if (trigger == ParticleTrigger::Pause) particles->Pause();
  if (trigger == ParticleTrigger::Stop) particles->Stop();
}

}  // namespace KippoPlayset::Effects

ENGINE_CLASS(KippoPlayset::Effects::ParallaxParticles)
