// What the players of the app's sounds cost in a frame.
#include <benchmark/benchmark.h>

#include "audio/AudioManager.h"
#include "benchmarks/Allocations.h"
#include "engine/assets/AssetStore.h"
#include "engine/frame/World.h"
#include "engine/sound/SoundSystem.h"

using namespace Engine;
using namespace KippoAudio;

namespace {

AudioClip& MakeClip(int frameCount) {
  AudioClip& clip = AssetStore::Get().Create<AudioClip>();
  clip.SetSamples(SoundDevice::Rate, 1,
                  std::vector<int16_t>(static_cast<size_t>(frameCount * SoundDevice::Rate / 60), 1000));
  return clip;
}

void Measure(benchmark::State& state, World& world, void (*act)(AudioClip&), AudioClip& clip) {
  auto runFrame = [&] {
    act(clip);
    world.RunFrame(1.0 / 60);
  };
  for (int i = 0; i < 100; ++i) runFrame();
  size_t allocations = GetAllocationCount();
  for (auto _ : state) runFrame();
  state.counters["allocations"] = static_cast<double>(GetAllocationCount() - allocations);
}

// Loops of which all fade without an end, or none, on a sound card that mixes on a thread of its own.
void FrameOf64Players(benchmark::State& state, bool isFading) {
  setenv("ALSOFT_DRIVERS", "null", 0);
  World world;
  SoundSystem::Get().UseCard();
  for (int i = 0; i < 64; ++i) {
    AudioPlayerRef player = AudioManager::GetInstance()->Play(&MakeClip(60));
    player->GetSource().SetLoop(true);
    if (isFading) player->FadeVolume(0.5f, 1, 1e4f);
  }
  Measure(state, world, [](AudioClip&) {}, MakeClip(1));
}
BENCHMARK_CAPTURE(FrameOf64Players, steady, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameOf64Players, fading, true)->Unit(benchmark::kMicrosecond);

// In each frame a sound begins and an older one ends.
void FrameWithANewSound(benchmark::State& state) {
  World world;
  Measure(state, world, [](AudioClip& clip) { AudioManager::GetInstance()->Play(&clip); }, MakeClip(10));
}
BENCHMARK(FrameWithANewSound)->Unit(benchmark::kMicrosecond);

}  // namespace
