#pragma once

// The one way in for the library. Only the sources of engine/physics may include it, directly or not.
// Box2D aborts the program over degenerate shapes and numbers that are not finite, so none may reach it.
#include <box2d/box2d.h>

#include "engine/core/Math.h"

namespace Engine {

inline b2Vec2 ToBox2D(Vector2 v) { return {v.X, v.Y}; }
inline Vector2 FromBox2D(b2Vec2 v) { return {v.x, v.y}; }
inline bool IsFinite(Vector2 v) { return std::isfinite(v.LengthSquared()); }

}  // namespace Engine
