/*
 * Plays a one-shot when the particle count has grown since the last UpdateDriver, which the
 * SpotManager drives.
 */
#include "playsets/glimmet/audio/AudioOnParticleBirth.h"

#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace Glimmet::Audio {

void AudioOnParticleBirth::Declare(ClassBuilder& c) {
  c.Field("OneShotAudio", &AudioOnParticleBirth::m_OneShotAudio);
  c.Field("ParticleSystem", &AudioOnParticleBirth::m_ParticleSystem);
}

void AudioOnParticleBirth::OnEnable() { RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance()); }

void AudioOnParticleBirth::UpdateDriver() {
  const size_t count = m_ParticleSystem->GetCount();
  // The count is stored even if it fell or there is no audio. Going from 5 to 7 plays once, while
  // one birth and one death between two steps cancel out.
  if (count > std::exchange(m_NumParticles, count) && m_OneShotAudio) m_OneShotAudio->PlayAudio();
}

}  // namespace Glimmet::Audio

ENGINE_CLASS(Glimmet::Audio::AudioOnParticleBirth)
