#pragma once

#include "drawing/LineGeometry.h"
#include "drawing/LinePoint.h"

namespace KippoDrawing {

// A round dot with a soft edge: for the ends of a stroke, and its corners.
struct LineCap {
  void Reset(float overdraw) { *this = {overdraw, {}}; }
  void Update(const LinePoint& point) { Point = point; }
  void Apply(LineGeometry& geometry) const;

  float Overdraw = 0;
  LinePoint Point;
};

}  // namespace KippoDrawing
