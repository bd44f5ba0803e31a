// Moving particles, and finding out whether they are seen.
#include <benchmark/benchmark.h>

#include "benchmarks/Allocations.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/World.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace {

// A fountain in which all of them are born and die once a second.
void FrameOf5000Particles(benchmark::State& state) {
  World world;
  SceneObject::Create("Camera").AddComponent<Camera>().GetTransform().SetPosition({0, 0, -10});
  auto& emitter = SceneObject::Create("Fountain").AddComponent<ParticleEmitter>();
  emitter.GetEmission() = {.Loop = true, .Rate = 5500, .Bursts = {}, .MaxCount = 5000};
  emitter.GetBirth().Lifetime = {0.5f, 1.5f};
  emitter.Restart(3);
  world.RunFrame(1.0 / 60);
  size_t allocations = GetAllocationCount();
  for (auto _ : state) world.RunFrame(1.0 / 60);
  allocations = GetAllocationCount() - allocations;
  state.counters["allocations"] = static_cast<double>(allocations);
  state.counters["particles"] = static_cast<double>(emitter.GetCount());
}
BENCHMARK(FrameOf5000Particles)->Unit(benchmark::kMicrosecond);

}  // namespace
