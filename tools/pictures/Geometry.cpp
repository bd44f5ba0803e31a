/*
 * Builds, inverts and combines the 2D transforms that place shapes, with a few helpers for lengths
 * and angles.
 */
#include "tools/pictures/Geometry.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Pictures {

double Length(Point a) { return std::hypot(a.X, a.Y); }

double ToRadians(double degrees) { return degrees * std::numbers::pi / 180; }

Transform Transform::Rotation(double degrees, Point center) {
  const double sine = std::sin(ToRadians(degrees));
  const double cosine = std::cos(ToRadians(degrees));
  // Read from the right: the centre goes to the origin, the turn happens there, and the centre
  // goes back to its place.
  return Translation(center.X, center.Y) * Transform{cosine, sine, -sine, cosine, 0, 0} *
         Translation(-center.X, -center.Y);
}

Transform Transform::Skewing(double xDegrees, double yDegrees) {
  return {1, std::tan(ToRadians(yDegrees)), std::tan(ToRadians(xDegrees)), 1, 0, 0};
}

Transform Transform::GetInverse() const {
  // The determinant. It is zero for a flat transform, and the divisions below then give no usable
  // numbers.
  const double size = A * D - B * C;
  return {D / size, -B / size, -C / size, A / size, (C * F - D * E) / size, (B * E - A * F) / size};
}

// Compares only the images of the two unit vectors. A slanted line may grow more: {1, 0, 1, 1, 0,
// 0} gives 1.41, while the true maximum is 1.62.
double Transform::GetStretch() const { return std::max(std::hypot(A, B), std::hypot(C, D)); }

Transform operator*(const Transform& outer, const Transform& inner) {
  return {outer.A * inner.A + outer.C * inner.B,           outer.B * inner.A + outer.D * inner.B,
          outer.A * inner.C + outer.C * inner.D,           outer.B * inner.C + outer.D * inner.D,
          outer.A * inner.E + outer.C * inner.F + outer.E, outer.B * inner.E + outer.D * inner.F + outer.F};
}

}  // namespace Pictures
