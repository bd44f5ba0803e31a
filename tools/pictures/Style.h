#pragma once

#include <optional>
#include <string_view>

#include "tools/pictures/Picture.h"
#include "tools/pictures/Stroke.h"
#include "tools/pictures/Tessellator.h"

namespace Pictures {

// How a shape is painted: what it inherits from its groups and what it sets itself.
struct Style {
  std::optional<Color> FillColor = Color{0, 0, 0, 255};
  std::optional<Color> StrokeColor;
  double FillOpacity = 1;
  double StrokeOpacity = 1;
  double Opacity = 1;  // of this element alone, not inherited
  FillRule Rule = FillRule::NonZero;
  Stroke Pen;
  bool IsDisplayed = true;
  bool IsVisible = true;

  enum class Outcome { Applied, WithoutEffect, Unknown };

  // Takes one SVG property. Throws `std::invalid_argument` for a value or a property that would change the
  // picture but cannot be drawn. `WithoutEffect` are properties that flat shapes do not care about.
  Outcome Apply(std::string_view property, std::string_view value);
};

}  // namespace Pictures
