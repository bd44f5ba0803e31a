/*
 * Plays its sound on enabling if an earlier disabling has armed it, and can stop it on disabling.
 */
#include "playset/core/audio/AudioOnEnable.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioGate.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace KippoPlayset::Audio {

void AudioOnEnable::Declare(ClassBuilder& c) {
  c.Field("Audio", &AudioOnEnable::m_Audio);
  c.Field("StopOnDisable", &AudioOnEnable::m_StopOnDisable);
}

void AudioOnEnable::OnEnable() {
  // The gate is asked first, so a shut gate does not use up the arming.
  if (AudioGate::IsOpen() && std::exchange(m_IsArmed, false))
    m_AudioPlayer = AudioUtil::PlayAudio(m_Audio.Get());
}

void AudioOnEnable::OnDisable() {
  if (m_StopOnDisable && m_AudioPlayer) m_AudioPlayer->Stop();
  m_IsArmed = true;
}

}  // namespace KippoPlayset::Audio

ENGINE_CLASS(KippoPlayset::Audio::AudioOnEnable)
