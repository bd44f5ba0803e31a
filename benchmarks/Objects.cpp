// Scene objects and their callbacks.
#include <benchmark/benchmark.h>

#include <chrono>
#include <memory>

#include "benchmarks/Allocations.h"
#include "engine/core/Fields.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace {

// The work in OnFrame is one addition, so that a measured frame shows the cost of getting to the
// callback rather than of the callback itself.
class Counter : public Component {
 public:
  static void Declare(ClassBuilder& c) {
    c.Field("Step", &Counter::m_Step);
    c.Field("Next", &Counter::m_Next);
  }
  void OnFrame() override { m_Count += m_Step; }
  void SetNext(Counter* next) { m_Next = next; }

 private:
  int m_Step = 1;
  int m_Count = 0;
  Ref<Counter> m_Next;
};

// Objects of one component each, `width` below each parent.
void Grow(SceneObject& parent, int& count, int width) {
  // The count is shared by reference through all calls and ends them when it reaches zero.
  for (int i = 0; i < width && count > 0; ++i, --count)
    SceneObject::Create("Piece", &parent).AddComponent<Counter>();
  // The first child is filled, with all below it, before the second gets its turn, so the tree
  // grows down one line. With 9,999 left and a width of 10 that takes 1,000 nested calls, the last
  // of which adds nine; its depth therefore grows with the count.
  for (size_t i = 0; i < parent.GetChildCount() && count > 0; ++i) Grow(parent.GetChild(i), count, width);
}
SceneObject& MakeTree(int count) {
  SceneObject& top = SceneObject::Create("Top");
  top.AddComponent<Counter>();
  // The top is one of the objects asked for, so 10,000 means the top and 9,999 below it.
  --count;
  Grow(top, count, 10);
  return top;
}

// A frame of 10,000 objects that want to be called in it may take twice as long as the same calls in a plain
// loop. The two take turns and the best times count, so "ratio" holds on a busy machine too.
void FrameOf10000Objects(benchmark::State& state) {
  World world;
  std::vector<Counter*> counters = MakeTree(10000).GetComponentsInChildren<Counter>();
  // As pointers to the base class, so that the plain loop makes virtual calls too and differs from
  // the frame only in what surrounds them.
  std::vector<Component*> components(counters.begin(), counters.end());
  auto measure = [](auto&& work) {
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  };
  // The first frame after the objects are made stays out of the times and the count.
  world.RunFrame(0);
  // Both start at one second, which has to be more than a frame or a loop takes, or the minimum
  // would stay at 1.
  double bestFrame = 1, bestLoop = 1;
  size_t allocations = GetAllocationCount();
  for (auto _ : state) {
    double frame = measure([&] { world.RunFrame(0); });
    double loop = measure([&] {
      for (Component* component : components) component->OnFrame();
    });
    // Only the frame is reported as the time. The loop serves the ratio alone: a best frame of 60
    // µs and a best loop of 30 µs give 2.
    state.SetIterationTime(frame);
    bestFrame = std::min(bestFrame, frame);
    bestLoop = std::min(bestLoop, loop);
  }
  state.counters["allocations"] = static_cast<double>(GetAllocationCount() - allocations);
  state.counters["ratio"] = bestFrame / bestLoop;
}
BENCHMARK(FrameOf10000Objects)->Unit(benchmark::kMicrosecond)->UseManualTime();

void Make10000Objects(benchmark::State& state) {
  for (auto _ : state) {
    auto world = std::make_unique<World>();
    MakeTree(10000);
    state.PauseTiming();
    // The world is destroyed here, while the clock stands still. Left to the end of the scope, its
    // destruction would be part of the measured time.
    world.reset();
    state.ResumeTiming();
  }
}
BENCHMARK(Make10000Objects)->Unit(benchmark::kMillisecond);

void Switch1000ObjectsOffAndOn(benchmark::State& state) {
  World world;
  SceneObject& top = MakeTree(1000);
  for (auto _ : state) {
    top.SetActive(false);
    top.SetActive(true);
    state.PauseTiming();
    // What the switching leaves to the next frame is done outside the time, and does not pile up
    // from round to round.
    world.RunFrame(0);
    state.ResumeTiming();
  }
}
BENCHMARK(Switch1000ObjectsOffAndOn)->Unit(benchmark::kMicrosecond);

void Copy50ObjectsAndDestroyThem(benchmark::State& state) {
  World world;
  SceneObject& original = MakeTree(50);
  Counter* last = nullptr;
  for (Counter* counter : original.GetComponentsInChildren<Counter>()) {
    // Each counter refers to the one before it and the first to none, so that the original has
    // references among its own objects when it is copied.
    counter->SetNext(last);
    last = counter;
  }
  for (auto _ : state) {
    Destroy(&Clone(original));
    // Runs the queue directly, as a whole frame would add its other work to the time.
    world.GetDestroyQueue().Run(world);
  }
}
BENCHMARK(Copy50ObjectsAndDestroyThem)->Unit(benchmark::kMicrosecond);

void Move1000ObjectsAndReadTheirPosition(benchmark::State& state) {
  World world;
  SceneObject& top = MakeTree(1000);
  std::vector<Transform*> transforms = top.GetComponentsInChildren<Transform>();
  float x = 0;
  for (auto _ : state) {
    // Only the top moves, and to a new place each round, so no position read in the round before
    // is still right for the objects below.
    top.GetTransform().SetLocalPosition({++x, 0, 0});
    for (Transform* transform : transforms) benchmark::DoNotOptimize(transform->GetPosition());
  }
}
BENCHMARK(Move1000ObjectsAndReadTheirPosition)->Unit(benchmark::kMicrosecond);

}  // namespace
