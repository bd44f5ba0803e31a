#pragma once

#include "engine/core/Math.h"

namespace KippoPlayset::Core {

// Something that can be pushed. A force acts once, as an impulse: it changes a velocity by force / mass.
class IForceable {
 public:
  virtual ~IForceable() = default;
  virtual void ApplyForce(Engine::Vector2 force) = 0;
};

}  // namespace KippoPlayset::Core
