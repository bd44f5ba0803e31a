/*
 * Turns pen movements into contours of short lines. A move only notes where the next contour
 * begins; the first segment after it opens that contour through Pen, and later segments add to it
 * until a move or Close ends it. Curves work out their number of steps from the tolerance, add the
 * points between as smooth ones and leave the end to LineTo, so that it is exact and counts as a
 * corner.
 */
#include "tools/pictures/OutlineBuilder.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Pictures {

namespace {

// Bounds the work for absurdly large shapes.
constexpr int MaxSteps = 1000;

}  // namespace

int CountArcSteps(double radius, double radians, double tolerance) {
  // A chord over the angle a strays from its circle by radius * (1 - cos(a / 2)), solved here for
  // a. The cap of 0.5 keeps a step within 120 degrees. Radius 10 and tolerance 0.25 give 0.448
  // radians, so a quarter turn takes 4 steps.
  const double stepAngle = 2 * std::acos(1 - std::min(tolerance / radius, 0.5));
  return static_cast<int>(std::clamp(std::ceil(std::abs(radians) / stepAngle), 1.0, double{MaxSteps}));
}

void OutlineBuilder::MoveTo(Point to) {
  m_Start = m_Position = to;
  m_IsDrawing = false;
}

void OutlineBuilder::LineTo(Point to) {
  Pen().Points.push_back({to, false});
  m_Position = to;
}

void OutlineBuilder::QuadraticTo(Point control, Point to) {
  const Point from = m_Position;
  // The same curve as a cubic: its control points lie two thirds of the way from each end to the
  // quadratic one.
  CubicTo(from + (control - from) * (2.0 / 3), to + (control - to) * (2.0 / 3), to);
}

void OutlineBuilder::CubicTo(Point control1, Point control2, Point to) {
  const Point from = m_Position;
  const double bend = std::max(Length(from - control1 * 2 + control2), Length(control1 - control2 * 2 + to));
  const int steps = CountCurveSteps(bend);
  Contour& contour = Pen();
  for (int step = 1; step < steps; ++step) {
    const double t = static_cast<double>(step) / steps;
    const double u = 1 - t;
    contour.Points.push_back(
        {from * (u * u * u) + control1 * (3 * u * u * t) + control2 * (3 * u * t * t) + to * (t * t * t),
         true});
  }
  LineTo(to);
}

void OutlineBuilder::ArcTo(Point radii, double rotationDegrees, bool isLarge, bool isClockwise, Point to) {
  const Point from = m_Position;
  radii = {std::abs(radii.X), std::abs(radii.Y)};
  const Point half = (from - to) * 0.5;
  // Without a radius or a distance there is no ellipse to follow, and the divisions below would
  // fail.
  if (radii.X == 0 || radii.Y == 0 || Length(half) == 0) return LineTo(to);

  // Seen from the unrotated ellipse stretched to a unit circle, both ends lie `chord` around their middle.
  const Transform turned = Transform::Rotation(rotationDegrees);
  const Point unturnedHalf = Transform::Rotation(-rotationDegrees).Apply(half);
  Point chord{unturnedHalf.X / radii.X, unturnedHalf.Y / radii.Y};
  const double chordLength = Length(chord);
  if (chordLength > 1) {  // too small to reach: the ellipse grows until it does
    radii = radii * chordLength;
    chord = chord * (1 / chordLength);
  }
  // Rounding can push the term just below zero when the chord fills the whole circle, hence the
  // max. The sign picks one of the two circles through both ends.
  const double distance =
      std::sqrt(std::max(0.0, 1 / Dot(chord, chord) - 1)) * (isLarge == isClockwise ? -1 : 1);
  // At a right angle to the chord, and relative to its middle. From (0, 0) to (1, 1) with radius
  // 1, small and clockwise, it is (-0.5, 0.5), so the real centre is (0, 1) and the sweep runs
  // from -90 to 0 degrees.
  const Point center{distance * chord.Y, -distance * chord.X};
  const Point first = chord - center;
  const Point last = chord * -1 - center;
  const double startAngle = std::atan2(first.Y, first.X);
  // The difference of two angles may have the wrong sign for the asked direction; a full turn then
  // corrects it.
  double sweep = std::atan2(last.Y, last.X) - startAngle;
  if (isClockwise && sweep < 0) sweep += 2 * std::numbers::pi;
  if (!isClockwise && sweep > 0) sweep -= 2 * std::numbers::pi;

  const Point middle = (from + to) * 0.5;
  const int steps = CountArcSteps(std::max(radii.X, radii.Y), sweep, m_Tolerance);
  Contour& contour = Pen();
  for (int step = 1; step < steps; ++step) {
    const double angle = startAngle + sweep * step / steps;
    const Point onCircle = center + Point{std::cos(angle), std::sin(angle)};
    contour.Points.push_back({middle + turned.Apply({onCircle.X * radii.X, onCircle.Y * radii.Y}), true});
  }
  LineTo(to);
}

void OutlineBuilder::Close() {
  // Right after a move, this makes a closed contour of a single point.
  Pen().IsClosed = true;
  m_Position = m_Start;
  m_IsDrawing = false;
}

void OutlineBuilder::AddEllipse(Point center, Point radii) {
  const double fullTurn = 2 * std::numbers::pi;
  // At least 8, so that tiny ellipses stay round.
  const int steps = std::max(8, CountArcSteps(std::max(radii.X, radii.Y), fullTurn, m_Tolerance));
  Contour& contour = m_Outline.emplace_back();
  contour.IsClosed = true;
  for (int step = 0; step < steps; ++step) {
    const double angle = fullTurn * step / steps;
    contour.Points.push_back({center + Point{radii.X * std::cos(angle), radii.Y * std::sin(angle)}, true});
  }
}

Contour& OutlineBuilder::Pen() {
  if (!m_IsDrawing) {
    // While no contour is open, the start and the position are the same point.
    m_Outline.emplace_back().Points.push_back({m_Start, false});
    m_IsDrawing = true;
  }
  return m_Outline.back();
}

int OutlineBuilder::CountCurveSteps(double bend) const {
  // A cubic cut into n steps strays by at most 0.75 * bend / n². Bend 12 and tolerance 0.25 give 6
  // steps; a straight, even one gives 0, which is raised to 1.
  return static_cast<int>(std::clamp(std::ceil(std::sqrt(0.75 * bend / m_Tolerance)), 1.0, double{MaxSteps}));
}

}  // namespace Pictures
