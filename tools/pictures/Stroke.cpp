/*
 * Turns the lines of an outline into closed contours around their strokes. Points that nearly
 * coincide are removed first, because the direction between two neighbours is divided by their
 * distance. `EdgeWalker` then draws the left edge of each line; walking the reversed points adds
 * the other edge. Open lines get one contour with caps at both ends, closed ones two contours.
 */
#include "tools/pictures/Stroke.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "tools/pictures/OutlineBuilder.h"

namespace Pictures {

namespace {

// Walks along a line and draws its left edge (in a space with y up). Going there and back gives both edges.
class EdgeWalker {
 public:
  // Keeps a reference to `stroke`, which must outlive the walker.
  EdgeWalker(const Stroke& stroke, double tolerance)
      : m_Stroke(stroke), m_HalfWidth(stroke.Width / 2), m_Tolerance(tolerance) {}

  // Needs two points or more. The cap leads round to the other side, where the walk back begins:
  // from 0,0 to 10,0 with width 2 the edge runs through 0,1 and 10,1, and the way back through
  // 10,-1 and 0,-1.
  void WalkOpen(const std::vector<OutlinePoint>& points, Contour& edge) {
    const Point start = points[0].Position;
    Add(edge, start + GetNormal(start, points[1].Position));
    for (std::size_t i = 1; i + 1 < points.size(); ++i)
      AddJoin(edge, points[i - 1], points[i], points[i + 1]);
    const Point end = points.back().Position;
    const Point normal = GetNormal(points[points.size() - 2].Position, end);
    Add(edge, end + normal);
    AddCap(edge, end, normal);
  }

  void WalkClosed(const std::vector<OutlinePoint>& points, Contour& edge) {
    const std::size_t count = points.size();
    for (std::size_t i = 0; i < count; ++i) {
      AddJoin(edge, points[(i + count - 1) % count], points[i], points[(i + 1) % count]);
    }
  }

  // A line without length has no direction, so it is treated as level and gets a cap on either
  // side. Butt caps leave the contour empty.
  void AddDot(Contour& edge, Point center) {
    if (m_Stroke.Cap == LineCap::Butt) return;
    for (Point normal : {Point{0, m_HalfWidth}, Point{0, -m_HalfWidth}}) {
      Add(edge, center + normal);
      AddCap(edge, center, normal);
    }
  }

 private:
  static void Add(Contour& edge, Point point) { edge.Points.push_back({point, false}); }

  Point GetNormal(Point from, Point to) const {
    const Point along = to - from;
    return Point{-along.Y, along.X} * (m_HalfWidth / Length(along));
  }

  // Turns clockwise from `normal` and leaves out both ends.
  void AddArc(Contour& edge, Point center, Point normal, double radians) {
    const int steps = CountArcSteps(m_HalfWidth, radians, m_Tolerance);
    for (int step = 1; step < steps; ++step) {
      const double angle = -radians * step / steps;
      const double sine = std::sin(angle);
      const double cosine = std::cos(angle);
      Add(edge, center + Point{normal.X * cosine - normal.Y * sine, normal.X * sine + normal.Y * cosine});
    }
  }

  void AddCap(Contour& edge, Point end, Point normal) {
    // The normal turned a quarter clockwise, which is the way the line runs.
    const Point ahead{normal.Y, -normal.X};
    if (m_Stroke.Cap == LineCap::Round) AddArc(edge, end, normal, std::numbers::pi);
    if (m_Stroke.Cap == LineCap::Square) {
      Add(edge, end + normal + ahead);
      Add(edge, end - normal + ahead);
    }
  }

  void AddJoin(Contour& edge, const OutlinePoint& before, const OutlinePoint& corner,
               const OutlinePoint& after) {
    const Point at = corner.Position;
    const Point normalIn = GetNormal(before.Position, at);
    const Point normalOut = GetNormal(at, after.Position);
    const double squared = m_HalfWidth * m_HalfWidth;
    const double cosine = std::clamp(Dot(normalIn, normalOut) / squared, -1.0, 1.0);
    const double angle = std::acos(cosine);
    const double halfCosine = std::cos(angle / 2);
    // Where the two shifted edges meet. For normals 0,1 and 1,0 the cosine is 0 and the point lies
    // at 1,1 from the corner.
    const auto addMiter = [&] { Add(edge, at + (normalIn + normalOut) * (1 / (1 + cosine))); };

    // In a left turn the left edge lies on the inside.
    const bool isInner = Cross(normalIn, normalOut) > 0;
    if (isInner) {
      const double room = std::min(Length(at - before.Position), Length(after.Position - at));
      // The meeting point lies this far back along both lines; a right-angled turn needs half the
      // width.
      if (m_HalfWidth * std::tan(angle / 2) <= room) return addMiter();
      // The line is shorter than the stroke is wide: by way of the corner the edge stays inside the stroke.
      Add(edge, at + normalIn);
      Add(edge, at);
      Add(edge, at + normalOut);
      return;
    }
    // A bevel would fall short of the round join by less than the tolerance, so one point is
    // enough.
    if (m_HalfWidth * (1 - halfCosine) < m_Tolerance) return addMiter();
    // Smooth points lie on a curve, which must not show the corners of its approximation.
    const LineJoin join = corner.IsSmooth ? LineJoin::Round : m_Stroke.Join;
    // The miter is 1 / `halfCosine` times as long as the stroke is wide. A limit of 4 allows turns
    // up to about 151 degrees; sharper ones get the bevel below.
    if (join == LineJoin::Miter && halfCosine * m_Stroke.MiterLimit >= 1) return addMiter();
    Add(edge, at + normalIn);
    if (join == LineJoin::Round) AddArc(edge, at, normalIn, angle);
    Add(edge, at + normalOut);
  }

  const Stroke& m_Stroke;
  double m_HalfWidth;
  double m_Tolerance;
};

std::vector<OutlinePoint> WithoutRepeats(const Contour& contour, double tolerance) {
  const double nearby = tolerance / 100;
  std::vector<OutlinePoint> points;
  for (const OutlinePoint& point : contour.Points) {
    if (points.empty() || Length(point.Position - points.back().Position) > nearby) points.push_back(point);
  }
  // A closed contour may end where it began, and that point would repeat the first.
  while (contour.IsClosed && points.size() > 1 &&
         Length(points.back().Position - points.front().Position) <= nearby) {
    points.pop_back();
  }
  return points;
}

}  // namespace

Outline GetStrokeOutline(const Outline& outline, const Stroke& stroke, double tolerance) {
  Outline edges;
  EdgeWalker walker(stroke, tolerance);
  for (const Contour& contour : outline) {
    std::vector<OutlinePoint> points = WithoutRepeats(contour, tolerance);
    if (points.empty()) continue;
    Contour& edge = edges.emplace_back();
    edge.IsClosed = true;
    if (points.size() == 1) {
      walker.AddDot(edge, points[0].Position);
    } else if (contour.IsClosed && points.size() > 2) {
      // The two edges run in opposite directions, so their windings cancel out in the middle of
      // the ring.
      walker.WalkClosed(points, edge);
      std::reverse(points.begin(), points.end());
      Contour& otherEdge = edges.emplace_back();
      otherEdge.IsClosed = true;
      walker.WalkClosed(points, otherEdge);
    } else {
      // Closed contours with only two points come here as well, as they enclose nothing.
      walker.WalkOpen(points, edge);
      std::reverse(points.begin(), points.end());
      walker.WalkOpen(points, edge);
    }
  }
  return edges;
}

}  // namespace Pictures
