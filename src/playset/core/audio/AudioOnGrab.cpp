/*
 * Subscribes to the grabbable on enabling and plays the sound at each OnGrab.
 */
#include "playset/core/audio/AudioOnGrab.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace KippoPlayset::Audio {

void AudioOnGrab::Declare(ClassBuilder& c) {
  c.Field("Audio", &AudioOnGrab::m_Audio);
  c.Field("Grabbable", &AudioOnGrab::m_Grabbable);
}

void AudioOnGrab::OnEnable() { Subscribe<&Core::Grabbable::OnGrab, &AudioOnGrab::OnGrab>(m_Grabbable); }

// The returned player is dropped, so nothing here can stop the sound early.
void AudioOnGrab::OnGrab() { AudioUtil::PlayAudio(m_Audio.Get()); }

}  // namespace KippoPlayset::Audio

ENGINE_CLASS(KippoPlayset::Audio::AudioOnGrab)
