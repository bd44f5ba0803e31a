/*
 * Makes rockets burst in the colliders that touches leave in the sky. One component copies the
 * driver's colliders into the emitter's slots; another hears which particles are inside them and
 * plays an effect at the first. Independently of these, a box collider is fitted to the particles
 * on each frame.
 */
#include "playsets/glimmet/fireworks/RocketParticles.h"

#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Glimmet::Spots::Fireworks {

FrameTask FireworksTriggerInitializer::FindDriver() {
  // Looks again on each frame, so the object may come below a driver shortly after it is enabled.
  const float end = Time::GetTime() + MAX_WAIT;
  while (!m_FireworksDriver && Time::GetTime() < end) co_await NextFrame();
  if (!m_FireworksDriver) co_return;
  // For colliders that came before the subscription.
  RefreshTriggers();
  // One that goes empties its slot by itself.
  Subscribe<&FireworksDriver::OnAddCollider, &FireworksTriggerInitializer::RefreshTriggers>(
      m_FireworksDriver);
}

void FireworksTriggerInitializer::RefreshTriggers() {
  size_t slot = 0;
  for (const Ref<Collider>& trigger : m_FireworksDriver->GetTriggers())
    m_ParticleSystem->SetCollider(slot++, trigger.Get());
}

void FireworksParallaxParticles::Play(Vector2 position) {
  ParallaxEffect::Play();
  if (ParticleEmitter* burst = GetCurrentSystem())
    burst->GetTransform().SetPosition({position, burst->GetTransform().GetPosition().Z});
}

void MultipleSubemitterOnTrigger::Declare(ClassBuilder& c) {
  c.Field("Subemitter", &MultipleSubemitterOnTrigger::m_Subemitter);
  c.Field("ParticleBirthAudio", &MultipleSubemitterOnTrigger::m_ParticleBirthAudio);
  c.Field("Cooldown", &MultipleSubemitterOnTrigger::m_Cooldown);
}

void MultipleSubemitterOnTrigger::OnEnable() {
  // Enabling ends a cooldown that was still running.
  m_TimeOfNextBurst = 0;
  Subscribe<&ParticleEmitter::InsideCollider, &MultipleSubemitterOnTrigger::OnParticleTrigger>(
      m_ParticleSystem);
}

// One burst a call, however many particles are inside. With a cooldown of 0.5, a burst at second
// 10 blocks the next until 10.5.
void MultipleSubemitterOnTrigger::OnParticleTrigger(std::span<const Particle> inside) {
  if (inside.empty() || Time::GetTime() < m_TimeOfNextBurst) return;
  if (m_Subemitter) {
    m_Subemitter->Play(m_ParticleSystem->ToScene(inside.front().Position));
    m_TimeOfNextBurst = Time::GetTime() + m_Cooldown;
  }
  if (m_ParticleBirthAudio) m_ParticleBirthAudio->PlayAudio();
}

void ParticleSunblocker::Declare(ClassBuilder& c) {
  c.Field("Collider", &ParticleSunblocker::m_Collider);
  c.Field("Renderer", &ParticleSunblocker::m_Renderer);
  c.Field("Margin", &ParticleSunblocker::m_Margin);
}

void ParticleSunblocker::OnFrame() {
  if (!m_Collider) return;
  const Bounds box = m_Renderer->GetBounds();
  // Extents are half sizes, hence the 2, and the turned box takes the height as its x. Extents of
  // 2 by 4 with a margin of 1 give a size of 14 by 6.
  m_Collider->SetSize(2 * Vector2(box.Extents.Y * SIZE_INCREASE + m_Margin, box.Extents.X + m_Margin));
  // The offset is in the collider's own space.
  m_Collider->SetOffset(m_Collider->GetTransform().PointFromScene(box.Center).XY());
}

}  // namespace Glimmet::Spots::Fireworks

ENGINE_CLASS(Glimmet::Spots::Fireworks::FireworksTriggerInitializer)
ENGINE_CLASS(Glimmet::Spots::Fireworks::FireworksParallaxParticles)
ENGINE_CLASS(Glimmet::Spots::Fireworks::MultipleSubemitterOnTrigger)
ENGINE_CLASS(Glimmet::Spots::Fireworks::ParticleSunblocker)
