#pragma once

#include "drawing/LineGeometry.h"
#include "drawing/LinePoint.h"

namespace KippoDrawing {

// A straight piece of a stroke, with a soft edge on both sides.
struct LineSegment {
  void Reset(float overdraw);
  // Becomes the next piece, which starts with the edge on which the last one ended: a stroke has no gaps.
  // Equal points have no direction, so they keep the normal.
  void Update(const LinePoint& a, const LinePoint& b);
  void Apply(LineGeometry& geometry) const;

  // To the left of the stroke, at both ends; zero before the first piece.
  Engine::Vector2 NormalA, NormalB;
  float Overdraw = 0;
  LinePoint PointA, PointB;
};

}  // namespace KippoDrawing
