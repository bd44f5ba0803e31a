#pragma once

#include <vector>

namespace Pictures {

struct Point {
  double X = 0;
  double Y = 0;
};

inline Point operator+(Point a, Point b) { return {a.X + b.X, a.Y + b.Y}; }
inline Point operator-(Point a, Point b) { return {a.X - b.X, a.Y - b.Y}; }
inline Point operator*(Point a, double factor) { return {a.X * factor, a.Y * factor}; }
inline double Dot(Point a, Point b) { return a.X * b.X + a.Y * b.Y; }
inline double Cross(Point a, Point b) { return a.X * b.Y - a.Y * b.X; }
double Length(Point a);
double ToRadians(double degrees);

// x' = a x + c y + e, y' = b x + d y + f.
struct Transform {
  double A = 1;
  double B = 0;
  double C = 0;
  double D = 1;
  double E = 0;
  double F = 0;

  static Transform Translation(double x, double y) { return {1, 0, 0, 1, x, y}; }
  static Transform Scaling(double x, double y) { return {x, 0, 0, y, 0, 0}; }
  static Transform Rotation(double degrees, Point center = {});
  static Transform Skewing(double xDegrees, double yDegrees);

  Point Apply(Point point) const { return {A * point.X + C * point.Y + E, B * point.X + D * point.Y + F}; }
  // By how much lengths grow at most, or nearly so.
  double GetStretch() const;
  bool IsFlat() const { return A * D - B * C == 0; }
  // Not of one that is flat.
  Transform GetInverse() const;
};

// The transform that applies `inner` first.
Transform operator*(const Transform& outer, const Transform& inner);

struct OutlinePoint {
  Point Position;
  bool IsSmooth = false;  // inside a curve: strokes bend here rather than join
};

struct Contour {
  std::vector<OutlinePoint> Points;
  bool IsClosed = false;
};

// A shape whose curves have become short lines.
using Outline = std::vector<Contour>;

}  // namespace Pictures
