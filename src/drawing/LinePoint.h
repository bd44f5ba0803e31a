#pragma once

#include "engine/core/Math.h"

namespace KippoDrawing {

// A place on a stroke, in the space of the surface's parent.
struct LinePoint {
  Engine::Color Color{0, 0, 0, 0};
  Engine::Vector2 Position;
  // Half the stroke's width here.
  float Weight = 0;

  Engine::Color GetTransparent() const { return Color.WithAlpha(0); }
};

}  // namespace KippoDrawing
