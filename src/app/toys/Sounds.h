#pragma once

#include "audio/AudioPlayerRef.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioClip.h"

namespace KippoApp::Toys {

// Plays a sound a little from the side on which its maker stands. Without a clip nothing happens.
KippoAudio::AudioPlayerRef PlaySound(Engine::AudioClip* clip, const Engine::Transform& maker,
                                     float pitch = 1);

// The pitch that turns a C into the note of a place. The screen is a keyboard of the five notes that always
// sound well together, low on the left and high on the right.
float GetPitchAt(Engine::Vector3 position);

}  // namespace KippoApp::Toys
