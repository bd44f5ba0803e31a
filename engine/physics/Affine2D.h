#pragma once

#include "engine/core/Math.h"

namespace Engine {

// An affine map of the plane: where the two axes and the origin end up.
struct Affine2D {
  Vector2 X{1, 0}, Y{0, 1}, Origin;

  // What the matrix does to x and y, seen along z.
  static Affine2D Of(const Matrix4& m) { return {{m.M[0], m.M[1]}, {m.M[4], m.M[5]}, {m.M[12], m.M[13]}}; }
  static Affine2D Rotation(float degrees) {
    float cosine = std::cos(degrees * DegreesToRadians), sine = std::sin(degrees * DegreesToRadians);
    return {{cosine, sine}, {-sine, cosine}, {}};
  }

  Vector2 Vector(Vector2 v) const { return X * v.X + Y * v.Y; }
  Vector2 Point(Vector2 p) const { return Vector(p) + Origin; }
  // The map `o` followed by this one.
  Affine2D operator*(const Affine2D& o) const { return {Vector(o.X), Vector(o.Y), Point(o.Origin)}; }

  // Below 0 it mirrors.
  float Determinant() const { return X.X * Y.Y - Y.X * X.Y; }
  // False for a scale of 0, which leaves nothing of a shape.
  bool HasInverse() const { return std::isnormal(Determinant()) && std::isfinite(Origin.X + Origin.Y); }
  // The vector that ends up as the given one. There must be an inverse.
  Vector2 InverseVector(Vector2 v) const {
    return Vector2(Y.Y * v.X - Y.X * v.Y, X.X * v.Y - X.Y * v.X) / Determinant();
  }
  float LargerScale() const { return std::max(X.Length(), Y.Length()); }
};

}  // namespace Engine
