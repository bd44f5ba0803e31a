// Colliders and bodies.
#include <benchmark/benchmark.h>

#include "benchmarks/Allocations.h"
#include "engine/frame/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Queries.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace {

// A road of 30 units for each tile, with ten triggers beside it.
SceneObject& LayTiles(int count) {
  // Each tile brings one edge and ten boxes, so 50 tiles make the 550 colliders in the names of
  // the benchmarks.
  SceneObject& road = SceneObject::Create("Road");
  std::vector<Vector2> points;
  // 31 points make 30 edges of one unit. The last point of a tile lies where the next tile begins,
  // so the road has no gaps.
  for (float x = 0; x <= 30; ++x) points.push_back({x, 0});
  for (int i = 0; i < count; ++i) {
    SceneObject& tile = SceneObject::Create("Tile", &road);
    // The rays further down ask for this layer alone.
    tile.SetLayer(1);
    tile.GetTransform().SetPosition({30.0f * static_cast<float>(i), 0});
    tile.AddComponent<EdgeCollider>().SetPoints(points);
    for (float x = 0; x < 30; x += 3) {
      auto& trigger = SceneObject::Create("Trigger", &tile).AddComponent<BoxCollider>();
      trigger.SetTrigger(true);
      trigger.SetOffset({x, 3});
    }
  }
  return road;
}

void FrameOf550CollidersWithoutABody(benchmark::State& state) {
  World world;
  LayTiles(50);
  for (auto _ : state) world.RunFrame(0.02);
}
BENCHMARK(FrameOf550CollidersWithoutABody)->Unit(benchmark::kMicrosecond);

void StepOf50RollingBallsAmong550CollidersWith8Rays(benchmark::State& state) {
  World world;
  LayTiles(50);
  std::vector<RigidBody*> balls;
  // x runs from 15 to 1485 in steps of 30, which gives 50 balls, one near the middle of each tile.
  for (float x = 15; x < 1500; x += 30) {
    SceneObject& ball = SceneObject::Create("Ball");
    ball.GetTransform().SetPosition({x + 0.5f, 0.5f});
    ball.AddComponent<CircleCollider>();
    balls.push_back(&ball.AddComponent<RigidBody>());
  }
  auto step = [&, speed = 1.0f]() mutable {
    // The direction turns with each step, so a ball is sent about 0.02 units one way and then
    // back. It stays on its tile however many steps are measured. The lambda is mutable because it
    // keeps the speed in itself.
    speed = -speed;
    for (RigidBody* ball : balls) ball->SetVelocity({speed, 0});
    for (float x = 0; x < 8; ++x)
      benchmark::DoNotOptimize(Physics::Raycast({x, 9}, {0, -1}, LayerMask::Of(1)));
    world.RunFrame(0.02);
  };
  // Ten steps bring the balls into contact with the road before allocations are counted.
  for (int i = 0; i < 10; ++i) step();
  size_t allocations = GetAllocationCount();
  for (auto _ : state) step();
  state.counters["allocations"] = static_cast<double>(GetAllocationCount() - allocations);
}
BENCHMARK(StepOf50RollingBallsAmong550CollidersWith8Rays)->Unit(benchmark::kMicrosecond);

}  // namespace
