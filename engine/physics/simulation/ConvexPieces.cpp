#include "engine/physics/simulation/ConvexPieces.h"

#include "engine/physics/ColliderShape.h"

namespace Engine {
namespace {

using Corners = std::vector<Vector2>;

// The sine of the turn at a corner, above 0 to the left.
float GetBend(const Corners& corners, size_t i) {
  size_t count = corners.size();
  Vector2 here = corners[i % count];
  return Vector2::Cross((here - corners[(i + count - 1) % count]).Normalized(),
                        (corners[(i + 1) % count] - here).Normalized());
}

void DropStraightCorners(Corners& corners) {
  for (size_t i = 0; i < corners.size() && corners.size() > 2;) {
    if (std::abs(GetBend(corners, i++)) > 1e-4f) continue;
    corners.erase(corners.begin() + static_cast<ptrdiff_t>(i - 1));
    i = 0;
  }
}

// Whether that many corners from the first on are a convex piece that can be cut off: no other lies in it.
bool IsEar(const Corners& corners, size_t count) {
  Corners piece(corners.begin(), corners.begin() + static_cast<ptrdiff_t>(count));
  for (size_t i = 0; i < count; ++i)
    if (!(GetBend(piece, i) > 0)) return false;
  auto isInPiece = [&](Vector2 point) {
    for (size_t i = 0; i < count; ++i)
      if (Vector2::Cross(piece[(i + 1) % count] - piece[i], point - piece[i]) < 0) return false;
    return true;
  };
  return std::none_of(corners.begin() + static_cast<ptrdiff_t>(count), corners.end(), isInPiece);
}

}  // namespace

float GetSignedArea(const Corners& corners) {
  float area = 0;
  for (size_t i = 2; i < corners.size(); ++i)
    area += Vector2::Cross(corners[i - 1] - corners[0], corners[i] - corners[0]) / 2;
  return area;
}

// Ear clipping, with each ear grown for as long as it stays one.
std::vector<Corners> CutIntoConvexPieces(Corners corners, size_t maxCorners) {
  if (GetSignedArea(corners) < 0) std::ranges::reverse(corners);
  std::vector<Corners> pieces;
  for (size_t misses = 0;;) {
    if (misses == 0) DropStraightCorners(corners);
    if (corners.size() < 3 || misses == corners.size()) return pieces;
    size_t count = 2;
    while (count < std::min(maxCorners, corners.size()) && IsEar(corners, count + 1)) ++count;
    if (count == 2) {
      std::rotate(corners.begin(), corners.begin() + 1, corners.end());
      ++misses;
      continue;
    }
    auto end = corners.begin() + static_cast<ptrdiff_t>(count);
    pieces.emplace_back(corners.begin(), end);
    corners.erase(corners.begin() + 1, end - 1);
    misses = 0;
  }
}

}  // namespace Engine
