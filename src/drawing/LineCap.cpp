/*
 * Builds a dot from wedges around a point, each a solid slice with a fringe that fades outwards.
 */
#include "drawing/LineCap.h"

using namespace Engine;

namespace KippoDrawing {
namespace {

// The first lies on the last, so that rounding leaves no gap.
constexpr int SliceCount = 30;

Vector2 GetDirection(int slice) {
  // A step is a 29th of the circle, so slice 29 points the same way as slice 0.
  float angle = static_cast<float>(slice) * 2 * Pi / (SliceCount - 1);
  return {std::cos(angle), std::sin(angle)};
}

}  // namespace

void LineCap::Apply(LineGeometry& geometry) const {
  Vector2 middle = Point.Position;
  float inner = Point.Weight, outer = Point.Weight + Overdraw;
  for (int slice = 0; slice < SliceCount; ++slice) {
    Vector2 from = GetDirection(slice - 1), to = GetDirection(slice);
    // Vertices 1 and 2 are the solid rim, 3 and 4 the clear one; the last two triangles fill the
    // ring between.
    geometry.Add({{middle, Point.Color},
                  {middle + from * inner, Point.Color},
                  {middle + to * inner, Point.Color},
                  {middle + from * outer, Point.GetTransparent()},
                  {middle + to * outer, Point.GetTransparent()}},
                 {0, 1, 2, 3, 4, 1, 1, 4, 2});
  }
}

}  // namespace KippoDrawing
