#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

// Vectors, rotations, matrices, boxes and colours of the scene, in 32-bit floats.
// x grows to the right, y up, z away from the viewer. Angles are degrees.
namespace Engine {

constexpr float Pi = 3.14159265358979f;
constexpr float DegreesToRadians = Pi / 180.0f;
constexpr float RadiansToDegrees = 180.0f / Pi;

constexpr float Clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }
// Linear interpolation. Every Lerp clamps t to 0..1; LerpUnclamped goes on past the ends.
constexpr float LerpUnclamped(float from, float to, float t) { return from + (to - from) * t; }
constexpr float Lerp(float from, float to, float t) { return LerpUnclamped(from, to, Clamp01(t)); }
// Where the value lies between the two, clamped to 0..1. 0 for an empty range.
constexpr float InverseLerp(float from, float to, float value) {
  return from == to ? 0 : Clamp01((value - from) / (to - from));
}
// -1 below 0, else 1.
constexpr float Sign(float value) { return value < 0 ? -1.0f : 1.0f; }
// A step of at most that length towards the target, never past it.
float MoveTowards(float from, float to, float maxStep);
// The angle as 0 up to (not including) 360.
float WrapAngle(float degrees);
// The shortest way from one angle to another, -180 to 180.
float DeltaAngle(float from, float to);

// Critically damped smoothing: one step of `seconds` towards the target, which is all but reached after three
// times `smoothTime` and never overshot. The caller keeps the velocity from step to step. A step of no time
// changes nothing, and a smooth time of 0 arrives at once.
float SmoothTowards(float from, float to, float& velocity, float smoothTime, float seconds);
// The same for an angle, the shorter way round. The result is not wrapped.
float SmoothAngleTowards(float from, float to, float& velocity, float smoothTime, float seconds);

// A vector up to this length has no direction, and two that differ by less are near each other.
constexpr float VectorEpsilon = 1e-5f;

struct Vector2 {
  float X = 0, Y = 0;

  constexpr Vector2() = default;
  constexpr Vector2(float x, float y) : X(x), Y(y) {}
  constexpr Vector2 operator+(Vector2 o) const { return {X + o.X, Y + o.Y}; }
  constexpr Vector2 operator-(Vector2 o) const { return {X - o.X, Y - o.Y}; }
  constexpr Vector2 operator-() const { return {-X, -Y}; }
  constexpr Vector2 operator*(float f) const { return {X * f, Y * f}; }
  constexpr Vector2 operator*(Vector2 o) const { return {X * o.X, Y * o.Y}; }
  constexpr Vector2 operator/(float f) const { return {X / f, Y / f}; }
  Vector2& operator+=(Vector2 o) { return *this = *this + o; }
  Vector2& operator-=(Vector2 o) { return *this = *this - o; }
  Vector2& operator*=(float f) { return *this = *this * f; }
  constexpr bool operator==(const Vector2&) const = default;
  float Length() const { return std::sqrt(X * X + Y * Y); }
  constexpr float LengthSquared() const { return X * X + Y * Y; }
  // Equality for the rules of play, which forgives rounding; == is exact.
  constexpr bool IsNear(Vector2 o) const {
    return (*this - o).LengthSquared() < VectorEpsilon * VectorEpsilon;
  }
  constexpr bool IsNearZero() const { return IsNear({}); }
  // Zero up to a length of VectorEpsilon.
  Vector2 Normalized() const;
  // Shortened to that length if it is longer.
  Vector2 ClampedToLength(float maxLength) const;
  static constexpr float Dot(Vector2 a, Vector2 b) { return a.X * b.X + a.Y * b.Y; }
  // Above 0 when b points to the left of a.
  static constexpr float Cross(Vector2 a, Vector2 b) { return a.X * b.Y - a.Y * b.X; }
  static float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
  static constexpr Vector2 LerpUnclamped(Vector2 a, Vector2 b, float t) { return a + (b - a) * t; }
  static constexpr Vector2 Lerp(Vector2 a, Vector2 b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
  static Vector2 MoveTowards(Vector2 from, Vector2 to, float maxStep);
  static Vector2 SmoothTowards(Vector2 from, Vector2 to, Vector2& velocity, float smoothTime, float seconds);
};
constexpr Vector2 operator*(float f, Vector2 v) { return v * f; }

struct Vector3 {
  float X = 0, Y = 0, Z = 0;

  constexpr Vector3() = default;
  constexpr Vector3(float x, float y, float z = 0) : X(x), Y(y), Z(z) {}
  constexpr Vector3(Vector2 v, float z = 0) : X(v.X), Y(v.Y), Z(z) {}
  constexpr Vector2 XY() const { return {X, Y}; }
  constexpr Vector3 operator+(Vector3 o) const { return {X + o.X, Y + o.Y, Z + o.Z}; }
  constexpr Vector3 operator-(Vector3 o) const { return {X - o.X, Y - o.Y, Z - o.Z}; }
  constexpr Vector3 operator-() const { return {-X, -Y, -Z}; }
  constexpr Vector3 operator*(float f) const { return {X * f, Y * f, Z * f}; }
  constexpr Vector3 operator*(Vector3 o) const { return {X * o.X, Y * o.Y, Z * o.Z}; }
  constexpr Vector3 operator/(float f) const { return {X / f, Y / f, Z / f}; }
  Vector3& operator+=(Vector3 o) { return *this = *this + o; }
  Vector3& operator-=(Vector3 o) { return *this = *this - o; }
  Vector3& operator*=(float f) { return *this = *this * f; }
  constexpr bool operator==(const Vector3&) const = default;
  float Length() const { return std::sqrt(LengthSquared()); }
  constexpr float LengthSquared() const { return X * X + Y * Y + Z * Z; }
  // These three are as Vector2's.
  constexpr bool IsNear(Vector3 o) const {
    return (*this - o).LengthSquared() < VectorEpsilon * VectorEpsilon;
  }
  Vector3 Normalized() const;
  Vector3 ClampedToLength(float maxLength) const;
  static constexpr float Dot(Vector3 a, Vector3 b) { return a.X * b.X + a.Y * b.Y + a.Z * b.Z; }
  static constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
  }
  static float Distance(Vector3 a, Vector3 b) { return (a - b).Length(); }
  static constexpr Vector3 LerpUnclamped(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }
  static constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
  static Vector3 MoveTowards(Vector3 from, Vector3 to, float maxStep);
  static Vector3 SmoothTowards(Vector3 from, Vector3 to, Vector3& velocity, float smoothTime, float seconds);
  static constexpr Vector3 One() { return {1, 1, 1}; }
};
constexpr Vector3 operator*(float f, Vector3 v) { return v * f; }

struct Vector4 {
  float X = 0, Y = 0, Z = 0, W = 0;
  constexpr bool operator==(const Vector4&) const = default;
};

struct Quaternion {
  float X = 0, Y = 0, Z = 0, W = 1;

  // Turns about z first, then x, then y.
  static Quaternion FromEuler(Vector3 degrees);
  static Quaternion FromAxis(Vector3 axis, float degrees);
  // The shortest turn from one direction into another; none if either is zero. Opposite directions in the
  // picture give half a turn about z, so that flat things stay in their plane.
  static Quaternion FromTo(Vector3 from, Vector3 to);
  Vector3 ToEuler() const;
  Quaternion Inverse() const { return {-X, -Y, -Z, W}; }
  // The turn `o` followed by this one.
  Quaternion operator*(const Quaternion& o) const;
  Vector3 operator*(Vector3 v) const;
  constexpr bool operator==(const Quaternion&) const = default;
};

// Column-major, points are columns: M * p.
struct Matrix4 {
  float M[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

  static Matrix4 Placement(Vector3 position, const Quaternion& rotation, Vector3 scale);
  // Maps the box to -1..1 on every axis; near maps to -1.
  static Matrix4 Orthographic(float left, float right, float bottom, float top, float near, float far);
  Matrix4 operator*(const Matrix4& o) const;
  // A matrix without an inverse gives the identity.
  Matrix4 Inverse() const;
  Vector3 Point(Vector3 p) const;
  // As Point, divided by w: for perspective projections.
  Vector3 Project(Vector3 p) const;
  // Without the translation.
  Vector3 Vector(Vector3 v) const;
  Vector3 Translation() const { return {M[12], M[13], M[14]}; }
};

struct Rect {
  float X = 0, Y = 0, Width = 0, Height = 0;

  float Right() const { return X + Width; }
  float Top() const { return Y + Height; }
  Vector2 Center() const { return {X + Width / 2, Y + Height / 2}; }
  Vector2 Size() const { return {Width, Height}; }
  // The left and bottom edge belong to the rectangle, the right and top one do not.
  bool Contains(Vector2 p) const { return p.X >= X && p.X < Right() && p.Y >= Y && p.Y < Top(); }
  bool Overlaps(const Rect& o) const { return X < o.Right() && o.X < Right() && Y < o.Top() && o.Y < Top(); }
  constexpr bool operator==(const Rect&) const = default;
};

// An axis-aligned box: centre and half size.
struct Bounds {
  Vector3 Center, Extents;

  static Bounds FromMinMax(Vector3 min, Vector3 max) { return {(min + max) / 2, (max - min) / 2}; }
  Vector3 Min() const { return Center - Extents; }
  Vector3 Max() const { return Center + Extents; }
  Vector3 Size() const { return Extents * 2; }
  void Encapsulate(Vector3 point);
  void Encapsulate(const Bounds& other);
  bool Contains(Vector3 p) const;
  bool Intersects(const Bounds& o) const;
  // The box around this one after the matrix has transformed it.
  Bounds Transformed(const Matrix4& matrix) const;
  constexpr bool operator==(const Bounds&) const = default;
};

struct Ray {
  Vector3 Origin, Direction;
};

struct Color {
  float R = 1, G = 1, B = 1, A = 1;

  constexpr Color() = default;
  constexpr Color(float r, float g, float b, float a = 1) : R(r), G(g), B(b), A(a) {}
  Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }
  static constexpr Color Lerp(Color a, Color b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
  static constexpr Color LerpUnclamped(Color a, Color b, float t) {
    return {a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t};
  }
  constexpr Color operator*(Color o) const { return {R * o.R, G * o.G, B * o.B, A * o.A}; }
  constexpr bool operator==(const Color&) const = default;
};

struct Color32 {
  uint8_t R = 255, G = 255, B = 255, A = 255;

  constexpr Color32() = default;
  constexpr Color32(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) : R(r), G(g), B(b), A(a) {}
  Color32(Color c);
  operator Color() const { return {R / 255.0f, G / 255.0f, B / 255.0f, A / 255.0f}; }
  constexpr bool operator==(const Color32&) const = default;
};

// A set of the 32 object layers.
struct LayerMask {
  uint32_t Value = 0;

  static constexpr LayerMask All() { return {~0u}; }
  static constexpr LayerMask Of(int layer) { return {1u << (layer & 31)}; }
  constexpr bool Has(int layer) const { return (Value >> (layer & 31)) & 1u; }
  constexpr bool operator==(const LayerMask&) const = default;
};

}  // namespace Engine
