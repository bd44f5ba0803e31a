// Moving particles, finding out whether they are seen, and making their triangles: all but the driver's work.
#include <benchmark/benchmark.h>

#include "benchmarks/Allocations.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/batch/MeshBatch.h"
#include "engine/frame/World.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace {

// A fountain in which all of them are born and die once a second. Large ones have more corners.
void FrameOf5000Particles(benchmark::State& state) {
  World world;
  SceneObject::Create("Camera").AddComponent<Camera>().GetTransform().SetPosition({0, 0, -10});
  auto& emitter = SceneObject::Create("Fountain").AddComponent<ParticleEmitter>();
  emitter.GetEmission() = {.Loop = true, .Rate = 5500, .Bursts = {}, .MaxCount = 5000};
  emitter.GetBirth().Lifetime = {0.5f, 1.5f};
  emitter.GetBirth().Size = Vector2(0.01f, 0.01f) * static_cast<float>(state.range(0));
  emitter.Restart(3);
  GraphicsDevice device;
  MeshBatch batch;
  auto runFrame = [&] {
    world.RunFrame(1.0 / 60);
    batch.Clear();
    emitter.AddTo(batch);
  };
  for (int i = 0; i < 60; ++i) runFrame();
  size_t allocations = GetAllocationCount();
  for (auto _ : state) runFrame();
  allocations = GetAllocationCount() - allocations;
  state.counters["allocations"] = static_cast<double>(allocations);
  state.counters["particles"] = static_cast<double>(emitter.GetCount());
}
BENCHMARK(FrameOf5000Particles)->ArgName("centimetres")->Arg(20)->Arg(50)->Unit(benchmark::kMicrosecond);

}  // namespace
