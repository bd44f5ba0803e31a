#pragma once

#include "audio/AudioPlayerRef.h"
#include "engine/scene/SceneObject.h"

namespace KippoPlayset::Audio::AudioUtil {

// Plays an audio object: by its name through the AudioSet on it or above, or else its own AudioSource. None
// for null, and for an object that has neither.
KippoAudio::AudioPlayerRef PlayAudio(Engine::SceneObject* audio);

}  // namespace KippoPlayset::Audio::AudioUtil
