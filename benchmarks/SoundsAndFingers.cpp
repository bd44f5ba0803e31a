// What sounds and fingers cost in a frame.
#include <benchmark/benchmark.h>

#include "benchmarks/Allocations.h"
#include "engine/assets/AssetStore.h"
#include "engine/frame/World.h"
#include "engine/input/InputSystem.h"
#include "engine/sound/SoundSystem.h"

using namespace Engine;

namespace {

// 64 loops, each of which fades and shifts, on no device, on a sound card that mixes on a thread of its own,
// or mixed in memory.
void FrameOf64Sounds(benchmark::State& state, void (*useDevice)(SoundSystem&)) {
  // Has to come before the sound system opens a device. OpenAL Soft then mixes without any
  // hardware. The last 0 keeps a driver that the environment already names.
  setenv("ALSOFT_DRIVERS", "null", 0);
  World world;
  useDevice(SoundSystem::Get());
  AudioClip& clip = AssetStore::Get().Create<AudioClip>();
  // One second of a single channel at a constant level.
  clip.SetSamples(44100, 1, std::vector<int16_t>(44100, 1000));
  std::vector<AudioSource*> sources;
  for (int i = 0; i < 64; ++i) {
    AudioSource& source = SceneObject::Create("Sound").AddComponent<AudioSource>();
    source.SetClip(&clip);
    source.SetLoop(true);
    source.Play();
    sources.push_back(&source);
  }
  float volume = 0.5f;
  auto runFrame = [&] {
    // Climbs by 0.01 from 0.5 to about 1 and starts again, roughly every 50 frames. Each frame
    // thus hands every source a volume and a pitch that differ from the last ones.
    volume = volume < 1 ? volume + 0.01f : 0.5f;
    for (AudioSource* source : sources) {
      source->SetVolume(volume);
      source->SetPitch(volume);
    }
    world.RunFrame(1.0 / 60);
  };
  for (int i = 0; i < 10; ++i) runFrame();
  size_t allocations = GetAllocationCount();
  for (auto _ : state) runFrame();
  state.counters["allocations"] = static_cast<double>(GetAllocationCount() - allocations);
}
// The device is chosen by a lambda without captures, as only such a lambda converts to the plain
// function pointer. This one leaves the system as it is.
BENCHMARK_CAPTURE(FrameOf64Sounds, unheard, [](SoundSystem&) {})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameOf64Sounds, card, [](SoundSystem& system) {
  system.UseCard();
})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameOf64Sounds, memory, [](SoundSystem& system) {
  system.UseMemory();
})->Unit(benchmark::kMicrosecond);

// Ten fingers that move, and one that taps.
void FrameOf11Fingers(benchmark::State& state) {
  World world;
  InputSystem& input = InputSystem::Get();
  // These ten go down once and are never lifted, so they are held in all frames.
  for (int key = 0; key < 10; ++key) input.FingerDown(key, {});
  float x = 0;
  auto runFrame = [&] {
    // Changes in each frame, also when it falls from 1000 back to 0, so that no move leaves a
    // finger where it was.
    x = x < 1000 ? x + 1 : 0;
    for (int key = 0; key < 10; ++key) input.FingerMove(key, {x, x});
    // Down and up both arrive before the next frame, so one frame has to deal with a whole tap.
    input.FingerDown(10, {x, x});
    input.FingerUp(10, {x, x});
    world.RunFrame(1.0 / 60);
  };
  for (int i = 0; i < 10; ++i) runFrame();
  size_t allocations = GetAllocationCount();
  for (auto _ : state) runFrame();
  state.counters["allocations"] = static_cast<double>(GetAllocationCount() - allocations);
}
BENCHMARK(FrameOf11Fingers)->Unit(benchmark::kMicrosecond);

}  // namespace
