/*
 * Makes one piece of a stroke: a solid band with a fringe on both sides that fades to clear. Line
 * calls Update, may square the start by changing NormalA, and then calls Apply.
 */
#include "drawing/LineSegment.h"

using namespace Engine;

namespace KippoDrawing {

void LineSegment::Reset(float overdraw) {
  *this = {};
  Overdraw = overdraw;
}

void LineSegment::Update(const LinePoint& a, const LinePoint& b) {
  Vector2 before = NormalB, way = b.Position - a.Position;
  // The way turned a quarter to the left: (3, 0) gives (0, 1).
  if (way != Vector2()) NormalB = Vector2(-way.Y, way.X).Normalized();
  // Zero means that no piece came before, so this one starts square.
  NormalA = before == Vector2() ? NormalB : before;
  PointA = a;
  PointB = b;
}

void LineSegment::Apply(LineGeometry& geometry) const {
  Vector2 a = PointA.Position, innerA = NormalA * PointA.Weight, outerA = innerA + NormalA * Overdraw;
  Vector2 b = PointB.Position, innerB = NormalB * PointB.Weight, outerB = innerB + NormalB * Overdraw;
  geometry.Add({{a + innerA, PointA.Color},
                {a - innerA, PointA.Color},
                {b + innerB, PointB.Color},
                {b - innerB, PointB.Color},
                {a + outerA, PointA.GetTransparent()},
                {b + outerB, PointB.GetTransparent()},
                {a - outerA, PointA.GetTransparent()},
                {b - outerB, PointB.GetTransparent()}},
               {0, 2, 1, 1, 2, 3, 4, 5, 0, 0, 5, 2, 1, 3, 6, 6, 3, 7});
}

}  // namespace KippoDrawing
