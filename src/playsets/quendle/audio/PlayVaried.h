#pragma once

#include "audio/AudioSetElementCollection.h"
#include "engine/core/Random.h"

namespace Quendle::Audio {

// Plays one of the sounds, a little higher or lower each time. The spread is that from the lowest pitch to
// the highest. Null plays nothing.
inline void PlayVaried(KippoAudio::AudioSetElementCollection* sounds, float pitchSpread) {
  if (const auto player = sounds ? sounds->Play() : nullptr)
    player->GetSource().SetPitch(1 + Engine::Random::Range(-pitchSpread, pitchSpread) / 2);
}

}  // namespace Quendle::Audio
