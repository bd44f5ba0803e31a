#pragma once

#include <cstdint>
#include <random>

#include "engine/core/Math.h"

namespace Engine {

// A child's worst: up to five fingers that tap, drag and hold anywhere. The same seed plays the same.
class Monkey {
 public:
  explicit Monkey(uint64_t seed) : m_Random(seed) {}

  // Moves the fingers on. Call it before each frame.
  void Play();

 private:
  struct Finger {
    bool IsDown = false;
    // Until it goes down or up.
    int FramesLeft = 0;
    // Shares of the screen.
    Vector2 Place, Target;
  };
  int Pick(int from, int to);
  float PickShare();
  void GoDown(Finger& finger);

  std::mt19937_64 m_Random;
  Finger m_Fingers[5];
  // Where a finger went down last: the same thing is often touched again.
  Vector2 m_LastPlace;
};

}  // namespace Engine
