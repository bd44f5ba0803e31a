#pragma once

#include <array>
#include <cmath>
#include <ctime>

namespace Figures {

// A scene of a playset to measure.
struct SceneVisit {
  const char* Scene;
  // Where a finger drags from side to side to pan it, from 0 at the bottom of the screen to 1.
  float PanHeight;
  // Fills the scene as a child would in time: a PlayFunction, and the word that it is given.
  const char* SetUp = nullptr;
  const char* Argument = "";
  // What happens while it is played on: another PlayFunction.
  const char* Event = nullptr;
};

struct Measures {
  double SecondsToEnter = NAN;
  double FrameMilliseconds = NAN, Allocations = NAN, Triangles = NAN;
  double FramesPerSecond = NAN, PicturesPerSecond = NAN;
  double PeakMegabytes = NAN;
  double PictureMilliseconds = NAN, LaterPictureMilliseconds = NAN;
  // The longest frame of each third of a second of open play. 0 after its end.
  using Parts = std::array<double, 45>;
  Parts MaxFrameMilliseconds = MakeParts(NAN);

  static constexpr Parts MakeParts(double value) {
    Parts parts{};
    parts.fill(value);
    return parts;
  }
};

// All go there from the title as the app does, and throw when they do not arrive.
void MeasureInWindow(const SceneVisit& visit, Measures& measures);
// The first seconds after the arrival, with all sounds, and then ten more if the scene has an event.
void MeasureOpenPlay(const SceneVisit& visit, Measures& measures);
// Half a minute of random fingers, with all sounds.
void PlayWithoutWindow(const SceneVisit& visit, Measures& measures);

double GetSeconds(clockid_t clock);

}  // namespace Figures
