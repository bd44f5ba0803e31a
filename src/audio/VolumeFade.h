#pragma once

#include <string_view>

#include "audio/AudioPlayer.h"

namespace KippoAudio {

struct VolumeFadeParameters {
  AudioPlayer::Delegate Completion;
  float Duration, From, To;
};

// The fade of the manager and of the players.
namespace VolumeFade {

constexpr std::string_view TaskName = "RunFadeVolume";

// Runs a fade on the host in place of the one that may be running there. The player goes to the completion.
void Start(Engine::Component& host, Engine::Callback<void(float)> setVolume, AudioPlayer* player,
           VolumeFadeParameters parameters);

}  // namespace VolumeFade
}  // namespace KippoAudio
