#include "benchmarks/figures/Figures.h"

#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>

#include "benchmarks/figures/SceneVisit.h"
#include "engine/core/Format.h"

namespace Figures {
namespace {

// One line for each scene of a playset that is worth watching.
constexpr SceneVisit Visits[] = {
    {"scenes/glimmet/park", 0.1f, nullptr, "", "night"},
    {"scenes/quendle/town", 0.27f, "grow-town", "300"},
    {"scenes/vimmel/terminal", 0.03f},
    {"scenes/kestrow/map", 0.96f},
    {"scenes/kestrow/garage", 0.4f},
    {"scenes/kestrow/driving", 0.1f, "get-in", "", "full-gas"},
    {"scenes/kestrow/wash", 0.8f},
    {"scenes/kestrow/packing", 0.05f},
    {"scenes/kestrow/fuel", 0.6f},
};

// In a process of its own, so that memory and caches are as at a start. What it cannot measure stays NaN.
Measures MeasureApart(void (*measure)(const SceneVisit&, Measures&), const SceneVisit& visit) {
  void* shared = mmap(nullptr, sizeof(Measures), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  Measures& measures = *new (shared) Measures;
  std::fflush(stdout);
  const pid_t child = fork();
  if (child == 0) {
    try {
      measure(visit, measures);
    } catch (const std::exception& exception) {
      std::fprintf(stderr, "%s: %s\n", visit.Scene, exception.what());
      _exit(1);
    }
    _exit(0);
  }
  rusage usage;
  if (int status; wait4(child, &status, 0, &usage) == child && status == 0)
    measures.PeakMegabytes = static_cast<double>(usage.ru_maxrss) / 1024;
  const Measures result = measures;
  munmap(shared, sizeof(Measures));
  return result;
}

// Of three visits the best, as others may share its cores. One that fails stays NaN.
Measures MeasureOpenPlayOften(const SceneVisit& visit) {
  Measures best;
  best.PictureMilliseconds = best.LaterPictureMilliseconds = INFINITY;
  best.MaxFrameMilliseconds = Measures::MakeParts(INFINITY);
  auto keepBest = [](double& kept, double value) {
    if (std::isnan(value) || value < kept) kept = value;
  };
  for (int i = 0; i < 3; ++i) {
    const Measures measures = MeasureApart(MeasureOpenPlay, visit);
    keepBest(best.PictureMilliseconds, measures.PictureMilliseconds);
    keepBest(best.LaterPictureMilliseconds, measures.LaterPictureMilliseconds);
    // What is long in one visit alone was held up by others. A load may end some frames sooner or later, so
    // single frames cannot be compared.
    for (size_t part = 0; part < best.MaxFrameMilliseconds.size(); ++part)
      keepBest(best.MaxFrameMilliseconds[part], measures.MaxFrameMilliseconds[part]);
  }
  return best;
}

std::filesystem::path GetBuildFolder() { return std::filesystem::canonical("/proc/self/exe").parent_path(); }

// The best of three, each until the app's log tells of its first picture.
double MeasureStart() {
  const std::string command = "'" + (GetBuildFolder() / "zimble").string() + "' --frames 1 --log - 2>&1";
  double best = NAN;
  for (int i = 0; i < 3; ++i) {
    const double start = GetSeconds(CLOCK_MONOTONIC);
    std::FILE* log = popen(command.c_str(), "r");
    if (!log) break;
    for (char line[1000]; std::fgets(line, sizeof line, log);)
      if (std::string_view(line).find("first picture") != std::string_view::npos)
        best = std::fmin(best, GetSeconds(CLOCK_MONOTONIC) - start);
    pclose(log);
  }
  return best;
}

double MeasureArchives() {
  double megabytes = 0;
  for (const auto& file : std::filesystem::directory_iterator(GetBuildFolder() / "content"))
    megabytes += static_cast<double>(file.file_size()) / 1e6;
  return megabytes;
}

}  // namespace

bool PrintTable(std::string_view filter) {
  bool isGood = true;
  // Without a limit, the figure is there to be known.
  auto print = [&](const char* name, double value, const char* unit, double most = NAN) {
    const bool isOver = std::isnan(value) || value > most;
    std::printf("  %-58s %9.*f %-3s", name, value < 100 ? 2 : 0, value, unit);
    if (!std::isnan(most)) std::printf("  at most %g", most);
    std::printf("%s\n", isOver ? "  MISSED" : "");
    isGood &= !isOver;
  };
  // What is saved meanwhile is not the user's.
  const auto data = std::filesystem::temp_directory_path() / ("zimble-bench-" + std::to_string(getpid()));
  setenv("XDG_DATA_HOME", data.c_str(), 1);

  std::printf("the app (* needs an idle machine)\n");
  print("start to first picture *", MeasureStart(), "s", 0.3);
  print("all archives together", MeasureArchives(), "MB", 40);
  for (const SceneVisit& visit : Visits) {
    if (std::string_view(visit.Scene).find(filter) == std::string_view::npos) continue;
    std::printf("%s\n", visit.Scene);
    const Measures seen = MeasureApart(MeasureInWindow, visit);
    print("into the playset, without the fades *", seen.SecondsToEnter, "s", 0.5);
    print("processor time for a frame of panning, without the driver", seen.FrameMilliseconds, "ms", 2);
    print("allocations in such a frame (median)", seen.Allocations, "", 0);
    print("triangles in such a frame, with their rims", seen.Triangles, "");
    print("frames a second in a window *", seen.FramesPerSecond, "");
    print("pictures a second in a window *", seen.PicturesPerSecond, "");
    const Measures played = MeasureOpenPlayOften(visit);
    print("longest frame of open play, without the driver", std::ranges::max(played.MaxFrameMilliseconds),
          "ms", 3);
    if (visit.Event) {
      print("processor time for a picture, with the driver", played.PictureMilliseconds, "ms");
      print(Engine::Format("the same after \"{0}\"", visit.Event).c_str(), played.LaterPictureMilliseconds,
            "ms");
    }
    print("peak memory without a window", MeasureApart(PlayWithoutWindow, visit).PeakMegabytes, "MB", 150);
  }
  std::filesystem::remove_all(data);
  return isGood;
}

}  // namespace Figures
