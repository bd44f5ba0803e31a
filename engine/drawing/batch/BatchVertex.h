#pragma once

#include "engine/core/Math.h"

namespace Engine {

// A vertex of a triangle as the graphics card gets it, in the scene's space.
struct BatchVertex {
  Vector3 Position;
  Color32 Color;
  Vector2 TextureCoordinate;
  // Multiplies the alpha of whatever the shader gives. 0 at the outside of a soft edge.
  float Coverage = 1;
};

}  // namespace Engine
