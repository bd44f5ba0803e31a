// How long a child waits for the park.
#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/app/FramePace.h"
#include "engine/assets/LoadPace.h"
#include "engine/core/DefaultLogHandler.h"
#include "engine/frame/World.h"
#include "engine/scene/SceneLoad.h"
#include "playsets/glimmet/ContentInfo.h"
#include "project/ProjectInfo.h"
#include "project/ProjectNavigator.h"

using namespace Engine;
using namespace KippoApp::Project;

namespace {

// Both bundles and the first scene, without the fades, in real time: sixty frames a second go by meanwhile,
// as in a window. It is to take less than half a second.
void LoadThePark(benchmark::State& state) {
  using Clock = std::chrono::steady_clock;
  DefaultLogHandler::Get()->OpenFile("/dev/null");
  World world;
  SetLoadPace(LoadPace::Smooth);
  FramePace pace;
  const auto title = Scenes::LoadAsync("scenes/title");
  while (!title->IsDone()) world.RunFrame(pace.WaitForFrame());
  ProjectNavigator::Init();
  ProjectNavigator& navigator = *ProjectNavigator::GetInstance();
  auto arrive = [&] {
    while (navigator.IsBusy()) world.RunFrame(pace.WaitForFrame());
  };

  Clock::time_point start, end;
  navigator.NavigateToContentWillLoadAssetBundles.Add([&](auto*) { start = Clock::now(); });
  navigator.NavigateToContentDidLoadMainScene.Add([&](auto*, bool) { end = Clock::now(); });
  double slowest = 0;
  for (auto _ : state) {
    navigator.NavigateToContent(ProjectInfo::GetInstance()->GetContentInfo<Glimmet::ContentInfo>(), false);
    arrive();
    if (navigator.GetState() != ProjectNavigatorState::Content)
      return state.SkipWithError("It did not open.");
    const double seconds = std::chrono::duration<double>(end - start).count();
    state.SetIterationTime(seconds);
    slowest = std::max(slowest, seconds);
    navigator.NavigateToProject();
    arrive();
  }
  state.SetLabel(
      Format("slowest {0:F0} ms: {1} half a second", slowest * 1000, slowest < 0.5 ? "under" : "OVER"));
}
BENCHMARK(LoadThePark)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

}  // namespace
