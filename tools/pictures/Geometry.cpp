#include "tools/pictures/Geometry.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Pictures {

double Length(Point a) { return std::hypot(a.x, a.y); }

double ToRadians(double degrees) { return degrees * std::numbers::pi / 180; }

Transform Transform::Rotation(double degrees, Point center) {
  const double sine = std::sin(ToRadians(degrees));
  const double cosine = std::cos(ToRadians(degrees));
  return Translation(center.x, center.y) * Transform{cosine, sine, -sine, cosine, 0, 0} *
         Translation(-center.x, -center.y);
}

Transform Transform::Skewing(double xDegrees, double yDegrees) {
  return {1, std::tan(ToRadians(yDegrees)), std::tan(ToRadians(xDegrees)), 1, 0, 0};
}

double Transform::GetStretch() const { return std::max(std::hypot(a, b), std::hypot(c, d)); }

Transform operator*(const Transform& outer, const Transform& inner) {
  return {outer.a * inner.a + outer.c * inner.b,           outer.b * inner.a + outer.d * inner.b,
          outer.a * inner.c + outer.c * inner.d,           outer.b * inner.c + outer.d * inner.d,
          outer.a * inner.e + outer.c * inner.f + outer.e, outer.b * inner.e + outer.d * inner.f + outer.f};
}

}  // namespace Pictures
