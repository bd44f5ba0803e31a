/*
 * Runs a volume fade as a named task on a component, one step a frame, and calls the completion at
 * its end.
 */
#include "audio/VolumeFade.h"

#include "engine/frame/Clock.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace KippoAudio {
namespace {

// At 60 frames per second a duration of 0.5 gives steps of 1/30, about thirty frames; a duration
// of 0 reaches the end on the next frame.
FrameTask Run(Callback<void(float)> setVolume, Ref<AudioPlayer> player, VolumeFadeParameters fade) {
  // Every frame counts the same, however long it took.
  float step = fade.Duration > 0 ? 1 / (static_cast<float>(Time::GetFrameRate()) * fade.Duration) : 1;
  setVolume(fade.From);
  for (float t = 0; t < 1;) {
    co_await NextFrame();
    t = Clamp01(t + step);
    setVolume(KippoEasing::Quadratic::EaseInOut(fade.From, fade.To, t));
  }
  // The player may be gone by now, and is null then.
  fade.Completion(player.Get());
}

}  // namespace

void VolumeFade::Start(Component& host, Callback<void(float)> setVolume, AudioPlayer* player,
                       VolumeFadeParameters parameters) {
  host.StopTask(TaskName);
  host.StartTask(TaskName, Run(std::move(setVolume), player, std::move(parameters)));
}

}  // namespace KippoAudio
