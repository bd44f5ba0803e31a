// Frame tasks.
#include <benchmark/benchmark.h>

#include "benchmarks/Allocations.h"
#include "engine/frame/World.h"
#include "engine/scene/Component.h"

using namespace Engine;

namespace {

// Work never ends and waits for the next frame each time, so each frame has to resume all its
// tasks. End is a coroutine only through its co_return, and finishes without waiting.
class Worker : public Component {
 public:
  FrameTask Work() {
    for (;;) co_await NextFrame();
  }
  FrameTask End() { co_return; }
};

void FrameOf10000Tasks(benchmark::State& state) {
  World world;
  Worker& worker = SceneObject::Create("Worker").AddComponent<Worker>();
  for (int i = 0; i < 10000; ++i) worker.StartTask(worker.Work());
  world.RunFrame(0);
  size_t allocations = GetAllocationCount();
  for (auto _ : state) world.RunFrame(0);
  state.counters["allocations"] = static_cast<double>(GetAllocationCount() - allocations);
}
BENCHMARK(FrameOf10000Tasks)->Unit(benchmark::kMicrosecond);

void StartATaskThatEndsAtOnce(benchmark::State& state) {
  World world;
  Worker& worker = SceneObject::Create("Worker").AddComponent<Worker>();
  // No frame is run in between: the time is that of starting and finishing a task.
  for (auto _ : state) worker.StartTask(worker.End());
}
BENCHMARK(StartATaskThatEndsAtOnce);

}  // namespace
