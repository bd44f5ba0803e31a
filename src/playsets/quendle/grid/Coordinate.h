/*
 * Defines the cell address that grids add, compare and print, and its hash, which lets it be a key
 * in unordered maps.
 */
#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace Quendle::Grids {

// A cell of a grid; y counts upwards.
struct Coordinate {
  int X = 0, Y = 0;

  constexpr Coordinate operator+(Coordinate other) const { return {X + other.X, Y + other.Y}; }
  constexpr bool operator==(const Coordinate&) const = default;
  std::string ToString() const { return "(" + std::to_string(X) + ", " + std::to_string(Y) + ")"; }
};

}  // namespace Quendle::Grids

template <>
struct std::hash<Quendle::Grids::Coordinate> {
  size_t operator()(Quendle::Grids::Coordinate cell) const {
    // Unsigned, so that negative or large cells wrap around instead of overflowing. Different
    // cells may share a hash, as (1, 0) and (0, 33) both give 33; operator== then tells them
    // apart.
    return static_cast<uint32_t>(cell.X) * 33 ^ static_cast<uint32_t>(cell.Y);
  }
};
