#pragma once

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

}  // namespace Quendle::Grids::Grid
