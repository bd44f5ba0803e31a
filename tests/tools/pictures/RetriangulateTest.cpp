/*
 * Builds a flower from long, thin triangles that meet in one corner, lets Retriangulate rework its
 * positions and indices in place, and checks that the area stays while the edges become much
 * shorter.
 */
#include "tools/pictures/Retriangulate.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

namespace Pictures {
namespace {

// A fan from its first corner, which sees all others.
struct Fan {
  // Makes n - 2 triangles from n corners, and none from fewer than three. The loop reads Positions
  // because corners has been moved from.
  explicit Fan(std::vector<Vec2> corners) : Positions(std::move(corners)) {
    for (std::uint32_t i = 2; i < Positions.size(); i++) Indices.insert(Indices.end(), {0, i - 1, i});
  }
  // What the triangles cover, overlaps counted twice, and the length of all their edges.
  std::pair<double, double> Measure() const {
    double area = 0, length = 0;
    for (std::size_t i = 0; i < Indices.size(); i += 3) {
      const Vec2 a = Positions[Indices[i]], b = Positions[Indices[i + 1]], c = Positions[Indices[i + 2]];
      // The absolute value makes a triangle that is turned over add to the area instead of
      // cancelling another.
      area += std::abs((b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X)) / 2;
      length += std::hypot(b.X - a.X, b.Y - a.Y) + std::hypot(c.X - b.X, c.Y - b.Y) +
                std::hypot(a.X - c.X, a.Y - c.Y);
    }
    return {area, length};
  }

  std::vector<Vec2> Positions;
  std::vector<std::uint32_t> Indices;
};

TEST(RetriangulateTest, AFlowerKeepsItsShapeWithMuchShorterEdges) {
  std::vector<Vec2> corners{{0, 0}};
  // The steps of 3.6 degrees end at 324, which leaves a gap with the centre as a corner of the
  // outline.
  for (int i = 0; i <= 90; i++) {
    const float angle = i * std::numbers::pi_v<float> / 50, reach = 10 + 3 * std::sin(5 * angle);
    corners.push_back({reach * std::cos(angle), reach * std::sin(angle)});
  }
  Fan flower(corners);
  // Measured first, because the call below changes the fan itself.
  const auto [area, length] = flower.Measure();
  Retriangulate(flower.Positions, flower.Indices);
  EXPECT_NEAR(flower.Measure().first, area, 0.001);
  EXPECT_LT(flower.Measure().second, length / 2);
}

}  // namespace
}  // namespace Pictures
