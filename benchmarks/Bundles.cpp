// What loading costs, with the bundles of this build.
#include <benchmark/benchmark.h>

#include "engine/assets/AssetArchive.h"
#include "engine/assets/AssetLibrary.h"
#include "engine/assets/AssetStore.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"

using namespace Engine;

namespace {

std::shared_ptr<AssetArchive> Open(const std::string& name) {
  std::string error;
  return AssetArchive::Open(Folders::GetShipped() + "/" + name, error);
}

// Beside the main thread, while something moves on the screen.
void OpenABundle(benchmark::State& state) {
  World world;
  for (auto _ : state)
    if (!Open("glimmet-resources.zip")) return state.SkipWithError("The content is not built.");
}
BENCHMARK(OpenABundle)->Unit(benchmark::kMillisecond);

// Every picture and sound of the park, in one go.
void LoadAllOfABundle(benchmark::State& state) {
  World world;
  std::shared_ptr<AssetArchive> archive = Open("glimmet-resources.zip");
  if (!archive) return state.SkipWithError("The content is not built.");
  AssetLibrary::Get().AddArchive(archive);
  for (auto _ : state) {
    for (const auto& record : archive->GetAssets()) AssetLibrary::Get().Load({archive, record.get()});
    state.PauseTiming();
    AssetStore::Get().ReleaseUnused();
    state.ResumeTiming();
  }
}
BENCHMARK(LoadAllOfABundle)->Unit(benchmark::kMillisecond);

}  // namespace
