// Touches, touch areas and depth layers.
#include <benchmark/benchmark.h>

#include "benchmarks/Allocations.h"
#include "depth/Layer.h"
#include "depth/LayerRankedTouchPriority.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/World.h"
#include "engine/input/InputSystem.h"
#include "engine/scene/Transform.h"
#include "touch/TouchArea.h"

using namespace Engine;
using KippoTouch::TouchArea;
using namespace KippoUtils::Depth;

namespace {

// A scene full of pieces in a row, each with a layer and a touch area.
struct Pieces {
  explicit Pieces(int count) {
    Engine::Camera& camera = SceneObject::Create("Camera").AddComponent<Engine::Camera>();
    for (int i = 0; i < count; ++i) {
      SceneObject& piece = SceneObject::Create("Piece", &Root.GetSceneObject());
      piece.GetTransform().SetPosition({static_cast<float>(i), 0, 0});
      piece.AddComponent<Layer>();
      TouchArea& area = piece.AddComponent<TouchArea>();
      area.SetCamera(&camera);
      // The pieces have no renderer to take bounds from, so the area gets its extents by hand.
      area.SetUseRendererBounds(false);
      area.SetExtents({0.5f, 0.5f});
      piece.AddComponent<LayerRankedTouchPriority>();
    }
  }

  // The order of these members matters. They are initialised from top to bottom, so the world is
  // there before the root is created in it, and both are there when the constructor's body makes
  // the pieces.
  World TheWorld;
  InputSystem& Input = InputSystem::Get();
  Layer& Root = SceneObject::Create("Root").AddComponent<Layer>();
};

void FrameOf5FingersOver500TouchAreas(benchmark::State& state) {
  Pieces pieces(500);
  for (int finger = 0; finger < 5; ++finger)
    pieces.Input.FingerDown(finger, {960.0f + 120 * static_cast<float>(finger), 600});
  // The touches begin in these frames, so that the measured ones see only fingers that rest.
  for (int i = 0; i < 3; ++i) pieces.TheWorld.RunFrame(0);
  size_t allocations = GetAllocationCount();
  for (auto _ : state) pieces.TheWorld.RunFrame(0);
  state.counters["allocations"] = static_cast<double>(GetAllocationCount() - allocations);
}
BENCHMARK(FrameOf5FingersOver500TouchAreas)->Unit(benchmark::kMicrosecond);

void TapOnTheLastOf500TouchAreas(benchmark::State& state) {
  Pieces pieces(500);
  for (auto _ : state) {
    // Down and up get a frame each, so that the tap is not over within one. A third frame passes
    // before the same finger is used again.
    pieces.Input.FingerDown(0, {960, 600});
    pieces.TheWorld.RunFrame(0);
    pieces.Input.FingerUp(0, {960, 600});
    pieces.TheWorld.RunFrame(0);
    pieces.TheWorld.RunFrame(0);
  }
}
BENCHMARK(TapOnTheLastOf500TouchAreas)->Unit(benchmark::kMicrosecond);

// The hindmost piece: all others make room and get another touch priority.
void HideAndShowOneOf500Layers(benchmark::State& state) {
  Pieces pieces(500);
  SceneObject& piece = pieces.Root.GetChildren().front()->GetSceneObject();
  for (auto _ : state) {
    // No frame runs between the two calls, so the time holds only what switching does at once.
    piece.SetActive(false);
    piece.SetActive(true);
  }
}
BENCHMARK(HideAndShowOneOf500Layers)->Unit(benchmark::kMicrosecond);

void BringOneOf300LayersToTheFront(benchmark::State& state) {
  Pieces pieces(300);
  // The first child is looked up anew in each round, so whichever stands first at that moment is
  // added again to the root it already belongs to.
  for (auto _ : state) pieces.Root.Add(*pieces.Root.GetSceneObject().GetChild(0).GetComponent<Layer>());
}
BENCHMARK(BringOneOf300LayersToTheFront)->Unit(benchmark::kMicrosecond);

void RefreshATreeOf500Layers(benchmark::State& state) {
  Pieces pieces(500);
  // Nothing changes between the rounds, so this is the price of refreshing a tree that is already
  // in order.
  for (auto _ : state) Layer::RefreshTree(pieces.Root);
}
BENCHMARK(RefreshATreeOf500Layers)->Unit(benchmark::kMicrosecond);

}  // namespace
