// What playing mesh animations costs in a frame.
#include <benchmark/benchmark.h>

#include "benchmarks/Allocations.h"
#include "engine/assets/AssetStore.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "mesh/MeshAnimationSource.h"
#include "mesh/MeshAnimator.h"
#include "mesh/MeshAnimatorObserver.h"
#include "mesh/animations/MeshAnimation.h"

using namespace Engine;
using namespace KippoMesh;

namespace {

// 24 frames of four layers make 96 small meshes, none of them shared. The rate alone sets the
// length of a loop: at 24 frames a second it lasts 1 s, at 60 it lasts 0.4 s.
MeshAnimation& MakeAnimation(int framesPerSecond) {
  MeshAnimation& animation = AssetStore::Get().Create<MeshAnimation>();
  std::vector<MeshAnimationFrame> frames(24);
  for (MeshAnimationFrame& frame : frames)
    for (int layer = 0; layer < 4; ++layer) {
      Mesh& mesh = AssetStore::Get().Create<Mesh>();
      mesh.SetPositions({{0, 0}, {1, 0}, {1, 1}});
      mesh.SetIndices({0, 1, 2});
      frame.Meshes.push_back(&mesh);
    }
  animation.SetFrames(std::move(frames));
  animation.SetLayers(std::vector<MeshAnimationLayer>(4));
  animation.SetFramesPerSecond(framesPerSecond);
  animation.SetVersion("1");
  return animation;
}

// Loops of four layers in front of a camera, each with an observer.
void FrameOf1000Animators(benchmark::State& state, int framesPerSecond, bool isPlaying) {
  World world;
  SceneObject::Create("Camera").AddComponent<Camera>().GetTransform().SetPosition({0, 0, -10});
  MeshAnimation& animation = MakeAnimation(framesPerSecond);
  for (int i = 0; i < 1000; ++i) {
    SceneObject& object = SceneObject::Create("Frog");
    object.AddComponent<MeshAnimationSource>().SetAnimation(&animation);
    object.AddComponent<MeshAnimatorObserver>();
    MeshAnimator& animator = object.AddComponent<MeshAnimator>();
    animator.SetLoop(true);
    if (isPlaying) animator.Play();
  }
  // 100 frames of 1/60 s are about 1.67 s, so even the one-second loop has wrapped once before
  // counting starts. What is set up in the first round is thus not counted.
  for (int i = 0; i < 100; ++i) world.RunFrame(1.0 / 60);
  size_t allocations = GetAllocationCount();
  for (auto _ : state) world.RunFrame(1.0 / 60);
  // This is the sum over all measured frames, not a mean for one frame, so a single allocation
  // anywhere shows.
  state.counters["allocations"] = static_cast<double>(GetAllocationCount() - allocations);
}
BENCHMARK_CAPTURE(FrameOf1000Animators, at_rest, 24, false)->Unit(benchmark::kMicrosecond);
// At 60 frames a second of the world, 24 pictures a second means that about two frames in five
// bring a new picture. With 60 pictures, about every frame brings one, and at rest none does.
BENCHMARK_CAPTURE(FrameOf1000Animators, 24_pictures_a_second, 24, true)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameOf1000Animators, 60_pictures_a_second, 60, true)->Unit(benchmark::kMicrosecond);

}  // namespace
