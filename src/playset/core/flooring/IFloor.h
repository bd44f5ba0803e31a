#pragma once

#include "engine/core/Math.h"

namespace KippoPlayset::Flooring {

class IFloor;

// A point of a floor in the scene, with the floor's unit normal there. Without a Floor it means "none". Do
// not keep it across frames.
struct FloorPoint {
  IFloor* Floor = nullptr;
  Engine::Vector2 Position, Normal;
};

// What pieces land and stand on.
class IFloor {
 public:
  virtual ~IFloor() = default;
  // The point above or below that x.
  virtual FloorPoint GetFloorAt(float x) = 0;
  // Where the straight way from a to b crosses it.
  virtual FloorPoint GetFloorBetween(Engine::Vector2 a, Engine::Vector2 b) = 0;
};

// To four decimals, ties to even: the tolerance of all that is measured against a floor.
inline float RoundToFloorPrecision(float value) {
  return static_cast<float>(std::nearbyint(value * 1e4) / 1e4);
}

}  // namespace KippoPlayset::Flooring
