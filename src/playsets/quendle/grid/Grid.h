#pragma once

#include <algorithm>
#include <cmath>

#include "engine/scene/Transform.h"
#include "playsets/quendle/grid/Coordinate.h"

namespace Quendle::Grids::Grid {

// The geometry of all grids. Cell (0, 0) lies at the origin of a grid's object. Pieces are drawn upwards and
// to the right from the points of their cells, so row 0 is also the line on which the lowest ones stand.
constexpr float CellSize = 0.36f;

// The nearest cell; exactly between two, the even one.
inline Coordinate GetCoordinateForLocalPosition(Engine::Vector2 position) {
  return {static_cast<int>(std::lrint(position.X / CellSize)),
          static_cast<int>(std::lrint(position.Y / CellSize))};
}
inline Coordinate GetCoordinate(Engine::Vector2 position, const Engine::Transform& grid) {
  return GetCoordinateForLocalPosition(grid.PointFromScene(position).XY());
}

inline Engine::Vector2 CellLocalPosition(Coordinate cell) {
  return Engine::Vector2(static_cast<float>(cell.X), static_cast<float>(cell.Y)) * CellSize;
}
inline Engine::Vector2 CellWorldPosition(Coordinate cell, const Engine::Transform& grid) {
  return grid.PointToScene(CellLocalPosition(cell)).XY();
}

// Goes again over the way that a piece fell in this frame, cell by cell (swept collision test): a fast one
// would jump over the row in which it fits. `land` is called with the offset back to each place, from the
// earliest to none, until it answers true.
template <class Land>
bool Sweep(Engine::Vector2 way, Land land) {
  const float steps = std::max(std::ceil(way.Length() / CellSize), 1.0f);
  for (float step = 1; step <= steps; ++step)
    if (land(way * (step / steps - 1))) return true;
  return false;
}

}  // namespace Quendle::Grids::Grid
