/*
 * Starts an audio object, remembers its player and raises OnPlay with it, so that a listener such
 * as ProximityVolume can follow each new sound.
 */
#include "playsets/quendle/audio/AudioOnEnable.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace Quendle::Audio {

void AudioOnEnable::Declare(ClassBuilder& c) {
  c.Field("Audio", &AudioOnEnable::m_Audio);
  c.Field("StopOnDisable", &AudioOnEnable::m_StopOnDisable);
}

KippoAudio::AudioPlayerRef AudioOnEnable::GetAudioPlayer() const {
  // The player stays remembered after its sound has ended, so it has to be asked.
  return m_AudioPlayer && m_AudioPlayer->IsPlaying() ? m_AudioPlayer : nullptr;
}

void AudioOnEnable::PlayAudio(SceneObject* audio) {
  m_AudioPlayer = KippoPlayset::Audio::AudioUtil::PlayAudio(audio);
  OnPlay.Raise(m_AudioPlayer);
}

void AudioOnEnable::OnDisable() {
  // Reaches the latest player only; those of earlier PlayAudio calls are no longer known here.
  if (m_StopOnDisable && m_AudioPlayer) m_AudioPlayer->Stop();
}

}  // namespace Quendle::Audio

ENGINE_CLASS(Quendle::Audio::AudioOnEnable)
