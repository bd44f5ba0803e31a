#pragma once

#include "engine/core/Math.h"

namespace KippoPlayset::Proximity {

// What a ProximityPointMap can find.
class IProximityPoint {
 public:
  virtual ~IProximityPoint() = default;
  // In the scene.
  virtual Engine::Vector2 GetPosition() const = 0;
};

}  // namespace KippoPlayset::Proximity
