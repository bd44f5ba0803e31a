// How long a child waits for the first picture.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>

namespace {

void Start(benchmark::State& state, const std::string& switches) {
  std::filesystem::path folder = std::filesystem::canonical("/proc/self/exe").parent_path();
  std::string command = (folder / "zimble").string() + " --headless --frames 1 --log /dev/null " + switches;
  for (auto _ : state)
    if (std::system(command.c_str()) != 0) return state.SkipWithError("the app did not start");
}

void StartToFirstFrame(benchmark::State& state) { Start(state, ""); }
BENCHMARK(StartToFirstFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

// On to the intro, and it is drawn, with whatever draws on this machine.
void StartToFirstPicture(benchmark::State& state) {
  std::filesystem::path picture = std::filesystem::temp_directory_path() / "zimble-first-picture.png";
  Start(state, "--frames 8 --screenshot 8 " + picture.string());
  std::filesystem::remove(picture);
}
BENCHMARK(StartToFirstPicture)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
