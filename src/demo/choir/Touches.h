#pragma once

#include <vector>

#include "engine/core/Math.h"

namespace Demo {

struct SceneTouch {
  // In the scene, as the main camera shows it.
  Engine::Vector2 Position;
  // It began in this frame.
  bool IsNew;
};

// What fingers and the mouse touch now.
std::vector<SceneTouch> GetTouches();

}  // namespace Demo
