#pragma once

#include "engine/core/Math.h"

namespace KippoApp {

// A component that has a say in where the TransformController on its object puts it.
class ITransformEffect {
 public:
  virtual ~ITransformEffect() = default;
  virtual Engine::Vector3 GetLocalPositionOffset() const = 0;
  virtual Engine::Vector3 GetLocalScaleFactor() const = 0;
};

}  // namespace KippoApp
