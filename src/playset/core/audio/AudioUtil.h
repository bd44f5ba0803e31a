#pragma once

#include "audio/AudioPlayerRef.h"
#include "engine/scene/SceneObject.h"

namespace KippoPlayset::Audio {

// An audio object is a scene object that lies below an AudioSet, or has an AudioSource of its own.
namespace AudioUtil {

// Plays it by its name through the set, or else its own source, at its authored volume times the factor. None
// for null, and for an object that is no audio object.
KippoAudio::AudioPlayerRef PlayAudio(Engine::SceneObject* audio, float volumeFactor = 1);

// The volume factor of a sound at x: 1 up to the distance from the origin, and a half one unit further out.
float GetRolloff(float x, float originX, float distance);

}  // namespace AudioUtil

}  // namespace KippoPlayset::Audio
