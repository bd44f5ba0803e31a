// Finding out what cameras see, and drawing it.
#include <benchmark/benchmark.h>

#include <cmath>

#include "benchmarks/Allocations.h"
#include "engine/assets/AssetStore.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/textures/RenderTexture.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace {

// Discs of that many corners, in rows over the whole view of a camera.
struct Discs {
  World Running;
  Camera& Viewer;
  std::vector<MeshRenderer*> All;

  Discs(int count, int corners) : Viewer(SceneObject::Create("Camera").AddComponent<Camera>()) {
    Viewer.GetTransform().SetPosition({8, 5, -10});
    std::vector<Vector3> positions;
    std::vector<uint32_t> indices;
    for (uint32_t i = 0; i < static_cast<uint32_t>(corners); ++i) {
      float angle = static_cast<float>(i) * 2 * Pi / static_cast<float>(corners);
      positions.push_back(Vector3(std::cos(angle), std::sin(angle)) * 0.2f);
      if (i >= 2) indices.insert(indices.end(), {0, i - 1, i});
    }
    float step = std::sqrt(16.0f * 10 / static_cast<float>(count));
    float x = 0, y = 0;
    for (int i = 0; i < count; ++i) {
      MeshRenderer& disc = SceneObject::Create("Disc").AddComponent<MeshRenderer>();
      Mesh& mesh = disc.GetOwnMesh();
      mesh.SetPositions(positions);
      mesh.SetColors(std::vector<Color32>(positions.size(), {static_cast<uint8_t>(i), 100, 200}));
      mesh.SetIndices(indices);
      disc.GetTransform().SetPosition({x, y, static_cast<float>(i % 7)});
      All.push_back(&disc);
      x += step;
      if (x > 16) {
        x = 0;
        y += step;
      }
    }
  }
};

// What each frame costs without a window: the rules of play ask what is seen.
void FrameOf10000Renderers(benchmark::State& state) {
  Discs discs(10000, 8);
  discs.Running.RunFrame(0);
  bool isMoving = state.range(0) != 0;
  float x = 0;
  size_t allocations = GetAllocationCount();
  for (auto _ : state) {
    x += 0.001f;
    if (isMoving)
      for (MeshRenderer* disc : discs.All) disc->GetTransform().SetLocalPosition({x, 0, 0});
    discs.Running.RunFrame(0);
  }
  state.counters["allocations"] = static_cast<double>(GetAllocationCount() - allocations);
}
BENCHMARK(FrameOf10000Renderers)->ArgName("moving")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// Panning moves the root of everything, also of a pool that is as large again.
void PanOver10000Renderers(benchmark::State& state) {
  Discs discs(10000, 8);
  SceneObject& root = SceneObject::Create("Root");
  SceneObject& pool = SceneObject::Create("Pool", &root);
  pool.SetActive(false);
  for (MeshRenderer* disc : discs.All) {
    disc->GetSceneObject().SetParent(&root);
    disc->GetTransform().SetLocalAngle(10);
    SceneObject::Create("Spare", &pool);
  }
  float x = 0;
  for (auto _ : state) {
    root.GetTransform().SetLocalPosition({x += 0.001f, 0, 0});
    discs.Running.RunFrame(0);
  }
}
BENCHMARK(PanOver10000Renderers)->Unit(benchmark::kMicrosecond);

// A picture in the size of a tablet's screen, with this many meshes of so many corners.
void DrawMeshes(benchmark::State& state) {
  Discs discs(static_cast<int>(state.range(0)), static_cast<int>(state.range(1)));
  RenderTexture& target = AssetStore::Get().Create<RenderTexture>();
  target.SetSize(1920, 1200);
  discs.Viewer.SetTarget(&target);
  discs.Running.RunFrame(0);
  size_t allocations = GetAllocationCount();
  for (auto _ : state) discs.Running.RunFrame(0);
  state.counters["allocations"] = static_cast<double>(GetAllocationCount() - allocations);
}
BENCHMARK(DrawMeshes)
    ->ArgNames({"meshes", "corners"})
    ->Args({0, 8})
    ->Args({2000, 8})
    ->Args({2000, 30})
    ->Args({200, 300})
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();

}  // namespace
