#pragma once

namespace Engine {

// How loads share the time with the frames that are drawn meanwhile.
enum class LoadPace {
  // A load takes the same number of frames each time, however busy the machine is. For tests and for plays
  // that must repeat exactly.
  Steady,
  // Frames never wait for a load. For an app that somebody looks at.
  Smooth,
};

// Steady, until the running world is told otherwise.
LoadPace GetLoadPace();
void SetLoadPace(LoadPace pace);

// While one lives, somebody waits for what is loaded, mostly before a spinner, and loads take most of each
// frame. At other times they leave it to the scene that is played. This changes nothing at a steady pace.
class LoadHurry {
 public:
  LoadHurry();
  ~LoadHurry();
  LoadHurry(const LoadHurry&) = delete;
  LoadHurry& operator=(const LoadHurry&) = delete;

  static bool IsOn();
};

}  // namespace Engine
