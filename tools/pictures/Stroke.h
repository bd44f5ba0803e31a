#pragma once

#include "tools/pictures/Geometry.h"

namespace Pictures {

enum class LineCap { Butt, Round, Square };
enum class LineJoin { Miter, Round, Bevel };

struct Stroke {
  double Width = 1;
  LineCap Cap = LineCap::Butt;
  LineJoin Join = LineJoin::Miter;
  double MiterLimit = 4;
};

// The edge of a stroke along `outline`, to be filled by the non-zero rule: the stroke becomes one shape that
// covers nothing twice, even where it crosses itself.
Outline GetStrokeOutline(const Outline& outline, const Stroke& stroke, double tolerance);

}  // namespace Pictures
