#pragma once

#include "tools/pictures/Geometry.h"

namespace Pictures {

// Draws an outline with a pen, as path data does, and flattens curves so that they stay within `tolerance`.
class OutlineBuilder {
 public:
  explicit OutlineBuilder(double tolerance) : m_Tolerance(tolerance) {}

  void MoveTo(Point to);
  void LineTo(Point to);
  void QuadraticTo(Point control, Point to);
  void CubicTo(Point control1, Point control2, Point to);
  void ArcTo(Point radii, double rotationDegrees, bool isLarge, bool isClockwise, Point to);
  void Close();
  void AddEllipse(Point center, Point radii);

  Point GetPosition() const { return m_Position; }
  const Outline& GetOutline() const { return m_Outline; }

 private:
  Contour& Pen();
  int CountCurveSteps(double bend) const;

  double m_Tolerance;
  Outline m_Outline;
  Point m_Start;
  Point m_Position;
  bool m_IsDrawing = false;
};

// How many equal steps keep an arc of `radians` within `tolerance` of its circle.
int CountArcSteps(double radius, double radians, double tolerance);

}  // namespace Pictures
