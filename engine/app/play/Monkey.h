#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <random>
#include <vector>

#include "engine/app/play/IPlayGuide.h"
#include "engine/core/Math.h"

namespace Engine {

// A fuzzer, and a child's worst: up to five fingers that tap, drag and hold anywhere. With a guide, two of
// them aim at touch areas and carry what they got to another one, or to where things are put. The same seed
// plays the same.
class Monkey {
 public:
  explicit Monkey(uint64_t seed, IPlayGuide* guide = nullptr) : m_Random(seed), m_Guide(guide) {}

  // No finger goes down on an object for which this answers true. It takes a guide.
  std::function<bool(const SceneObject&)> Avoids;

  // Moves the fingers on. Call it before each frame.
  void Play();
  // Lifts all fingers.
  void LetGo();

 private:
  struct Finger {
    bool IsDown = false;
    // Until it goes down or up.
    int FramesLeft = 0;
    // So many of the frames before it goes up it rests on its target, so that things are not thrown.
    int RestFrames = 0;
    // Shares of the screen.
    Vector2 Position, Target;
  };
  int Pick(int from, int to);
  float PickShare();
  // One of those that are on the screen, as shares of it.
  std::optional<Vector2> PickPosition(std::vector<Vector2> pixels);
  void PlanAnywhere(Finger& finger);
  // False when there is nothing to aim at.
  bool PlanAimed(Finger& finger);
  int64_t GetKey(const Finger& finger) const;

  std::mt19937_64 m_Random;
  IPlayGuide* m_Guide;
  Finger m_Fingers[5];
  // Where a finger went down last: the same thing is often touched again.
  Vector2 m_LastPosition;
};

}  // namespace Engine
