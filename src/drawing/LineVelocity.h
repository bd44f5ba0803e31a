#pragma once

#include "engine/core/Math.h"

namespace KippoDrawing {

// How fast a finger is, in units a second.
struct LineVelocity {
  void Reset(Engine::Vector2 position, float min, float max, float smoothing);
  // The finger's place in this frame. The average takes in the speed before this one. A frame without
  // duration leaves the speed as it was.
  void Update(Engine::Vector2 position);
  // Where the average lies from Min (0) to Max (1). When the two are equal, it is 1 above them.
  float GetFactor() const;

  float Average = 0, Current = 0, Max = 0, Min = 0;
  Engine::Vector2 Position;
  float Smoothing = 0;
};

}  // namespace KippoDrawing
