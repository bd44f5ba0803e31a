#pragma once

#include <vector>

#include "engine/core/Math.h"

namespace Engine {

// Cuts a polygon into convex ones with at most that many corners, each counter-clockwise. Corners that follow
// each other must differ. Of a polygon that crosses itself, parts are lost.
std::vector<std::vector<Vector2>> CutIntoConvexPieces(std::vector<Vector2> corners, size_t maxCorners);
// Negative when the corners go clockwise.
float GetSignedArea(const std::vector<Vector2>& corners);

}  // namespace Engine
