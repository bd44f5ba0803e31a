#pragma once

#include <vector>

namespace Pictures {

struct Point {
  double x = 0;
  double y = 0;
};

inline Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
inline Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
inline Point operator*(Point a, double factor) { return {a.x * factor, a.y * factor}; }
inline double Dot(Point a, Point b) { return a.x * b.x + a.y * b.y; }
inline double Cross(Point a, Point b) { return a.x * b.y - a.y * b.x; }
double Length(Point a);
double ToRadians(double degrees);

/// x' = a x + c y + e, y' = b x + d y + f.
struct Transform {
  double a = 1;
  double b = 0;
  double c = 0;
  double d = 1;
  double e = 0;
  double f = 0;

  static Transform Translation(double x, double y) { return {1, 0, 0, 1, x, y}; }
  static Transform Scaling(double x, double y) { return {x, 0, 0, y, 0, 0}; }
  static Transform Rotation(double degrees, Point center = {});
  static Transform Skewing(double xDegrees, double yDegrees);

  Point Apply(Point point) const { return {a * point.x + c * point.y + e, b * point.x + d * point.y + f}; }
  /// By how much lengths grow at most, or nearly so.
  double GetStretch() const;
  bool IsFlat() const { return a * d - b * c == 0; }
};

/// The transform that applies `inner` first.
Transform operator*(const Transform& outer, const Transform& inner);

struct OutlinePoint {
  Point position;
  bool isSmooth = false;  // inside a curve: strokes bend here rather than join
};

struct Contour {
  std::vector<OutlinePoint> points;
  bool isClosed = false;
};

/// A shape whose curves have become short lines.
using Outline = std::vector<Contour>;

}  // namespace Pictures
