#pragma once

#include "tools/pictures/Geometry.h"

namespace Pictures {

enum class LineCap { Butt, Round, Square };
enum class LineJoin { Miter, Round, Bevel };

struct Stroke {
  double width = 1;
  LineCap cap = LineCap::Butt;
  LineJoin join = LineJoin::Miter;
  double miterLimit = 4;
};

/// The edge of a stroke along `outline`, to be filled by the non-zero rule: the stroke becomes one shape that
/// covers nothing twice, even where it crosses itself.
Outline GetStrokeOutline(const Outline& outline, const Stroke& stroke, double tolerance);

}  // namespace Pictures
