#pragma once

#include "engine/core/Math.h"
#include "touch/TouchPhase.h"

namespace KippoTouch {

class ITouch {
 public:
  virtual ~ITouch() = default;
  virtual TouchPhase GetPhase() const = 0;
  // Pixels from the bottom left, never outside the screen.
  virtual Engine::Vector2 GetPosition() const = 0;
};

}  // namespace KippoTouch
