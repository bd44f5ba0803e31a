/*
 * Replaces the triangles of a simple polygon by others over the same corners, writing into the
 * same index span. `FindPolygon` recovers the outline from the triangles, then the loop cuts off
 * the ear with the shortest cut until nothing is left. The new indices are copied only at the end,
 * so each early return leaves the old ones whole.
 */
#include "tools/pictures/Retriangulate.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>
#include <vector>

namespace Pictures {
namespace {

using Corners = std::vector<std::uint32_t>;

// The corners in the order in which the triangles turn. Empty unless the edge is one simple polygon.
Corners FindPolygon(std::span<const std::uint32_t> indices) {
  // An edge between two triangles comes up once in each direction and cancels out; what remains is
  // the outline.
  std::set<std::pair<std::uint32_t, std::uint32_t>> edges;
  for (std::size_t i = 0; i < indices.size(); i++) {
    const std::uint32_t from = indices[i], to = indices[i % 3 == 2 ? i - 2 : i + 1];
    if (!edges.erase({to, from})) edges.insert({from, to});
  }
  const std::map<std::uint32_t, std::uint32_t> next(edges.begin(), edges.end());
  // Each corner may start only one edge, and a polygon of n corners has n - 2 triangles: 4
  // triangles need 6 edges.
  if (next.size() != edges.size() || edges.size() != indices.size() / 3 + 2) return {};
  Corners polygon{next.begin()->first};
  while (next.at(polygon.back()) != polygon.front()) polygon.push_back(next.at(polygon.back()));
  return polygon.size() == edges.size() ? polygon : Corners();
}

// Twice the area; above 0 when the three turn counter-clockwise.
double GetTurn(Vec2 a, Vec2 b, Vec2 c) {
  return (double{b.X} - a.X) * (double{c.Y} - a.Y) - (double{b.Y} - a.Y) * (double{c.X} - a.X);
}

}  // namespace

void Retriangulate(std::span<const Vec2> positions, std::span<std::uint32_t> indices) {
  if (indices.size() < 9) return;
  Corners polygon = FindPolygon(indices), result;
  auto getEar = [&](std::size_t i) {
    const std::size_t count = polygon.size();
    return std::array{polygon[(i + count - 1) % count], polygon[i], polygon[(i + 1) % count]};
  };
  // Infinite where the corner is no ear.
  auto measureCut = [&](std::size_t i) -> double {
    const auto ear = getEar(i);
    const Vec2 a = positions[ear[0]], b = positions[ear[1]], c = positions[ear[2]];
    if (GetTurn(a, b, c) <= 0) return INFINITY;
    for (std::uint32_t corner : polygon) {
      const Vec2 point = positions[corner];
      // Corners on the border of the ear block it as well.
      if (GetTurn(c, a, point) >= 0 && GetTurn(a, b, point) >= 0 && GetTurn(b, c, point) >= 0 &&
          std::ranges::find(ear, corner) == ear.end())
        return INFINITY;
    }
    return std::hypot(c.X - a.X, c.Y - a.Y);
  };
  std::vector<double> cuts;
  for (std::size_t i = 0; i < polygon.size(); i++) cuts.push_back(measureCut(i));
  while (polygon.size() >= 3) {
    const auto i = std::ranges::min_element(cuts) - cuts.begin();
    // No ear is left, so the half-finished result is dropped.
    if (std::isinf(cuts[i])) return;
    for (std::uint32_t corner : getEar(i)) result.push_back(corner);
    polygon.erase(polygon.begin() + i);
    cuts.erase(cuts.begin() + i);
    for (std::size_t neighbour : {(i + cuts.size() - 1) % cuts.size(), i % cuts.size()})
      cuts[neighbour] = measureCut(neighbour);
  }
  std::ranges::copy(result, indices.begin());
}

}  // namespace Pictures
