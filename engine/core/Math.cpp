/*
 * Works out the angle, vector, rotation, matrix and box arithmetic that is too long for inline
 * code. The smoothing of single floats, angles and 2D vectors is passed on to the 3D version, with
 * zeros in the unused components, so the formula stands in one place. Rotations are assumed to be
 * unit quaternions, which both the product with a vector and Matrix4::Placement rely on.
 * Degenerate input mostly gets a fixed answer, such as a zero vector or the identity, instead of a
 * division by zero.
 */
#include "engine/core/Math.h"

namespace Engine {

// fmod keeps the sign of its input, so -450 leaves -90 and needs a full turn added to become 270.
float WrapAngle(float degrees) {
  float wrapped = std::fmod(degrees, 360.0f);
  if (wrapped < 0) wrapped += 360.0f;
  // A tiny negative angle rounds up to the full turn.
  return wrapped >= 360.0f ? 0.0f : wrapped;
}

// From 10 to 350 the wrapped difference is 340, which becomes -20. Exactly opposite angles give
// 180, not -180.
float DeltaAngle(float from, float to) {
  float delta = WrapAngle(to - from);
  return delta > 180.0f ? delta - 360.0f : delta;
}

float MoveTowards(float from, float to, float maxStep) {
  return std::abs(to - from) <= maxStep ? to : from + Sign(to - from) * maxStep;
}

float SmoothTowards(float from, float to, float& velocity, float smoothTime, float seconds) {
  Vector3 speed(velocity, 0);
  float next = Vector3::SmoothTowards({from, 0}, {to, 0}, speed, smoothTime, seconds).X;
  velocity = speed.X;
  return next;
}

float SmoothAngleTowards(float from, float to, float& velocity, float smoothTime, float seconds) {
  // The target is restated relative to `from`: going from 350 to 10 aims at 370, so the value runs
  // on through 360 without a jump.
  return SmoothTowards(from, from + DeltaAngle(from, to), velocity, smoothTime, seconds);
}

Vector2 Vector2::Normalized() const { return Vector3(*this).Normalized().XY(); }
Vector2 Vector2::ClampedToLength(float maxLength) const {
  return Vector3(*this).ClampedToLength(maxLength).XY();
}

Vector2 Vector2::MoveTowards(Vector2 from, Vector2 to, float maxStep) {
  return Vector3::MoveTowards(from, to, maxStep).XY();
}

Vector2 Vector2::SmoothTowards(Vector2 from, Vector2 to, Vector2& velocity, float smoothTime, float seconds) {
  Vector3 speed = velocity;
  Vector2 next = Vector3::SmoothTowards(from, to, speed, smoothTime, seconds).XY();
  velocity = speed.XY();
  return next;
}

Vector3 Vector3::Normalized() const {
  float length = Length();
  return length > VectorEpsilon ? *this / length : Vector3();
}

Vector3 Vector3::ClampedToLength(float maxLength) const {
  // Squares are compared so that the root is taken only when the vector is too long, and its
  // length is then above 0.
  return LengthSquared() > maxLength * maxLength ? *this * (maxLength / Length()) : *this;
}

Vector3 Vector3::MoveTowards(Vector3 from, Vector3 to, float maxStep) {
  float distance = Distance(from, to);
  // With a negative maxStep, which moves away from the target, the second test fails even at
  // distance 0; the first one then prevents 0 / 0.
  return distance == 0 || distance <= maxStep ? to : from + (to - from) * (maxStep / distance);
}

Vector3 Vector3::SmoothTowards(Vector3 from, Vector3 to, Vector3& velocity, float smoothTime, float seconds) {
  if (seconds <= 0) return from;
  constexpr float MinSmoothTime = 1e-6f;
  if (smoothTime > MinSmoothTime) {
    // The exact solution of x'' = -2 w x' - w w x, so it is stable at any frame rate.
    float w = 2 / smoothTime, decay = std::exp(-w * seconds);
    // Works relative to the target, which lies at zero. From 0 to 10 at rest, with a smooth time
    // of 1 and a step of 0.5: w is 2, decay 0.368, offset and drift are both -10, so next is
    // -7.36. The result is 2.64 and the new velocity 7.36.
    Vector3 offset = from - to, drift = (velocity + offset * w) * seconds;
    Vector3 next = (offset + drift) * decay;
    velocity = (velocity - drift * w) * decay;
    // A negative product means that the step came out on the far side of the target; it then ends
    // on the target with the velocity cleared.
    if (Dot(next, offset) >= 0) return to + next;
  }
  velocity = {};
  return to;
}

Quaternion Quaternion::FromTo(Vector3 from, Vector3 to) {
  from = from.Normalized();
  to = to.Normalized();
  Vector3 axis = Vector3::Cross(from, to);
  float sine = axis.Length(), cosine = Vector3::Dot(from, to);
  // atan2 of sine and cosine stays accurate near 0 and 180 degrees, where an arc cosine would lose
  // digits.
  if (sine > 1e-6f) return FromAxis(axis / sine, std::atan2(sine, cosine) * RadiansToDegrees);
  // Here the directions are parallel, opposite, or one is zero. A zero vector gives a cosine of 0
  // and so no turn.
  if (cosine >= 0) return {};
  // Any axis across the direction would do: the one nearest to z.
  axis = (Vector3(0, 0, 1) - from * from.Z).Normalized();
  // W = 0 is half a turn. If the direction runs along z, nothing is left across it and the turn
  // goes about y.
  return axis == Vector3() ? Quaternion{0, 1, 0, 0} : Quaternion{axis.X, axis.Y, axis.Z, 0};
}

Quaternion Quaternion::FromAxis(Vector3 axis, float degrees) {
  float half = degrees * DegreesToRadians / 2;
  Vector3 v = axis.Normalized() * std::sin(half);
  return {v.X, v.Y, v.Z, std::cos(half)};
}

Quaternion Quaternion::FromEuler(Vector3 degrees) {
  if (degrees.X == 0 && degrees.Y == 0) return FromAxis({0, 0, 1}, degrees.Z);
  return FromAxis({0, 1, 0}, degrees.Y) * FromAxis({1, 0, 0}, degrees.X) * FromAxis({0, 0, 1}, degrees.Z);
}

Vector3 Quaternion::ToEuler() const {
  // Of the matrix Ry * Rx * Rz: m12 = -sin x, m02 = cos x sin y, m22 = cos x cos y, m10 = cos x sin z.
  float m12 = 2 * (Y * Z - X * W);
  // Rounding can push the sine slightly past 1, for which asin gives NaN.
  float sinX = std::clamp(-m12, -1.0f, 1.0f);
  float x = std::asin(sinX), y, z;
  if (std::abs(sinX) < 0.99999f) {
    y = std::atan2(2 * (X * Z + Y * W), 1 - 2 * (X * X + Y * Y));
    z = std::atan2(2 * (X * Y + Z * W), 1 - 2 * (X * X + Z * Z));
  } else {
    // Within about 0.26 degrees of x = 90 or 270, y and z turn about the same axis and cannot be
    // told apart, so y takes the whole turn.
    y = std::atan2(-2 * (X * Z - Y * W), 1 - 2 * (Y * Y + Z * Z));
    z = 0;
  }
  // x comes from asin, so it lies within 90 degrees of 0. Other angles return as an equal
  // rotation: (100, 0, 0) reads back as (80, 180, 180).
  return {WrapAngle(x * RadiansToDegrees), WrapAngle(y * RadiansToDegrees), WrapAngle(z * RadiansToDegrees)};
}

Quaternion Quaternion::operator*(const Quaternion& o) const {
  return {W * o.X + X * o.W + Y * o.Z - Z * o.Y, W * o.Y - X * o.Z + Y * o.W + Z * o.X,
          W * o.Z + X * o.Y - Y * o.X + Z * o.W, W * o.W - X * o.X - Y * o.Y - Z * o.Z};
}

Vector3 Quaternion::operator*(Vector3 v) const {
  Vector3 u{X, Y, Z};
  Vector3 t = Vector3::Cross(u, v) * 2;
  return v + t * W + Vector3::Cross(u, t);
}

// The columns are the rotated axes, each scaled, so a point is scaled first, then turned, then
// moved. With scale (2, 1, 1), 90 degrees about z and position (5, 0, 0), the point (1, 0, 0)
// lands on (5, 2, 0).
Matrix4 Matrix4::Placement(Vector3 position, const Quaternion& rotation, Vector3 scale) {
  const auto [a, b, c, w] = rotation;
  Vector3 x = Vector3(1 - 2 * (b * b + c * c), 2 * (a * b + c * w), 2 * (a * c - b * w)) * scale.X;
  Vector3 y = Vector3(2 * (a * b - c * w), 1 - 2 * (a * a + c * c), 2 * (b * c + a * w)) * scale.Y;
  Vector3 z = Vector3(2 * (a * c + b * w), 2 * (b * c - a * w), 1 - 2 * (a * a + b * b)) * scale.Z;
  return {{x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, position.X, position.Y, position.Z, 1}};
}

// Both values of a pair must differ, as their difference is a divisor. With left 0 and right 800,
// x = 800 gives 2 - 1 = 1.
Matrix4 Matrix4::Orthographic(float left, float right, float bottom, float top, float near, float far) {
  Matrix4 m;
  m.M[0] = 2 / (right - left);
  m.M[5] = 2 / (top - bottom);
  m.M[10] = 2 / (far - near);
  m.M[12] = -(right + left) / (right - left);
  m.M[13] = -(top + bottom) / (top - bottom);
  m.M[14] = -(far + near) / (far - near);
  return m;
}

// The result applies `o` first and then this matrix, so a parent's matrix stands on the left.
Matrix4 Matrix4::operator*(const Matrix4& o) const {
  Matrix4 result;
  // Written so that the compiler does a whole column at a time.
  for (int column = 0; column < 16; column += 4)
    for (int row = 0; row < 4; ++row)
      result.M[column + row] = M[row] * o.M[column] + M[4 + row] * o.M[column + 1] +
                               M[8 + row] * o.M[column + 2] + M[12 + row] * o.M[column + 3];
  return result;
}

Matrix4 Matrix4::Inverse() const {
  const float* m = M;
  // The s values are the 2x2 determinants of the upper two rows, the c values those of the lower
  // two. The determinant and all cofactors below are built from them, so their signs and order
  // belong together.
  float s0 = m[0] * m[5] - m[4] * m[1], s1 = m[0] * m[9] - m[8] * m[1], s2 = m[0] * m[13] - m[12] * m[1];
  float s3 = m[4] * m[9] - m[8] * m[5], s4 = m[4] * m[13] - m[12] * m[5], s5 = m[8] * m[13] - m[12] * m[9];
  float c5 = m[10] * m[15] - m[14] * m[11], c4 = m[6] * m[15] - m[14] * m[7],
        c3 = m[6] * m[11] - m[10] * m[7];
  float c2 = m[2] * m[15] - m[14] * m[3], c1 = m[2] * m[11] - m[10] * m[3], c0 = m[2] * m[7] - m[6] * m[3];
  float determinant = s0 * c5 - s1 * c4 + s2 * c3 + s3 * c2 - s4 * c1 + s5 * c0;
  // Only an exact 0 counts as singular: a scale of 0.001 on all axes, with a determinant near
  // 1e-9, is still inverted.
  if (determinant == 0 || !std::isfinite(determinant)) return {};
  float i = 1 / determinant;
  Matrix4 r;
  r.M[0] = (m[5] * c5 - m[9] * c4 + m[13] * c3) * i;
  r.M[4] = (-m[4] * c5 + m[8] * c4 - m[12] * c3) * i;
  r.M[8] = (m[7] * s5 - m[11] * s4 + m[15] * s3) * i;
  r.M[12] = (-m[6] * s5 + m[10] * s4 - m[14] * s3) * i;
  r.M[1] = (-m[1] * c5 + m[9] * c2 - m[13] * c1) * i;
  r.M[5] = (m[0] * c5 - m[8] * c2 + m[12] * c1) * i;
  r.M[9] = (-m[3] * s5 + m[11] * s2 - m[15] * s1) * i;
  r.M[13] = (m[2] * s5 - m[10] * s2 + m[14] * s1) * i;
  r.M[2] = (m[1] * c4 - m[5] * c2 + m[13] * c0) * i;
  r.M[6] = (-m[0] * c4 + m[4] * c2 - m[12] * c0) * i;
  r.M[10] = (m[3] * s4 - m[7] * s2 + m[15] * s0) * i;
  r.M[14] = (-m[2] * s4 + m[6] * s2 - m[14] * s0) * i;
  r.M[3] = (-m[1] * c3 + m[5] * c1 - m[9] * c0) * i;
  r.M[7] = (m[0] * c3 - m[4] * c1 + m[8] * c0) * i;
  r.M[11] = (-m[3] * s3 + m[7] * s1 - m[11] * s0) * i;
  r.M[15] = (m[2] * s3 - m[6] * s1 + m[10] * s0) * i;
  return r;
}

Vector3 Matrix4::Vector(Vector3 v) const {
  return {M[0] * v.X + M[4] * v.Y + M[8] * v.Z, M[1] * v.X + M[5] * v.Y + M[9] * v.Z,
          M[2] * v.X + M[6] * v.Y + M[10] * v.Z};
}

Vector3 Matrix4::Point(Vector3 p) const { return Vector(p) + Translation(); }

Vector3 Matrix4::Project(Vector3 p) const {
  float w = M[3] * p.X + M[7] * p.Y + M[11] * p.Z + M[15];
  // For a matrix from Placement w is 1, and this equals Point.
  return w == 0 ? Point(p) : Point(p) / w;
}

void Bounds::Encapsulate(Vector3 p) { Encapsulate(Bounds{p, {}}); }

// There is no empty box: a default Bounds is the point at the origin. Start from the first point
// or box, or the origin is included too.
void Bounds::Encapsulate(const Bounds& o) {
  Vector3 a = Min(), b = Max(), c = o.Min(), d = o.Max();
  *this = FromMinMax({std::min(a.X, c.X), std::min(a.Y, c.Y), std::min(a.Z, c.Z)},
                     {std::max(b.X, d.X), std::max(b.Y, d.Y), std::max(b.Z, d.Z)});
}

bool Bounds::Contains(Vector3 p) const {
  Vector3 d = p - Center;
  return std::abs(d.X) <= Extents.X && std::abs(d.Y) <= Extents.Y && std::abs(d.Z) <= Extents.Z;
}

// Boxes that merely touch intersect: centres 3 apart with extents 1 and 2 do.
bool Bounds::Intersects(const Bounds& o) const {
  Vector3 d = o.Center - Center, e = Extents + o.Extents;
  return std::abs(d.X) <= e.X && std::abs(d.Y) <= e.Y && std::abs(d.Z) <= e.Z;
}

// Absolute values add up the farthest reach on each axis: a square with extents of 1, turned by 45
// degrees, gets 1.414. Transforming the result again can widen it further, so start from the
// untransformed box.
Bounds Bounds::Transformed(const Matrix4& m) const {
  Vector3 e{std::abs(m.M[0]) * Extents.X + std::abs(m.M[4]) * Extents.Y + std::abs(m.M[8]) * Extents.Z,
            std::abs(m.M[1]) * Extents.X + std::abs(m.M[5]) * Extents.Y + std::abs(m.M[9]) * Extents.Z,
            std::abs(m.M[2]) * Extents.X + std::abs(m.M[6]) * Extents.Y + std::abs(m.M[10]) * Extents.Z};
  return {m.Point(Center), e};
}

// Clamping comes first because the cast would wrap: 1.2 would give 306 and end as 50. Rounding
// makes 0.5 into 128 and lets a byte survive the way through Color and back.
Color32::Color32(Color c)
    : R(static_cast<uint8_t>(std::lround(Clamp01(c.R) * 255))),
      G(static_cast<uint8_t>(std::lround(Clamp01(c.G) * 255))),
      B(static_cast<uint8_t>(std::lround(Clamp01(c.B) * 255))),
      A(static_cast<uint8_t>(std::lround(Clamp01(c.A) * 255))) {}

}  // namespace Engine
