/*
 * Appends plain-coloured triangles for rectangles, ellipses and their borders to a vertex stream.
 * Curves are cut into steps by VisitSteps: a fill makes one triangle per step, a border one quad.
 * Band turns the size and side of a border into two distances from the edge. Existing vertices
 * stay, so several calls can build one shape.
 */
#include "ui/GraphicUtil.h"

using namespace Engine;

namespace KippoUI {
namespace {

void AddTriangle(TriangleStream& verts, Color32 color, Vector2 a, Vector2 b, Vector2 c) {
  for (Vector2 corner : {a, b, c}) verts.push_back({corner, color, {}});
}

void AddQuad(TriangleStream& verts, Color32 color, Vector2 a, Vector2 b, Vector2 c, Vector2 d) {
  // The corners must follow each other around the quad, since both triangles share the diagonal
  // from a to c.
  AddTriangle(verts, color, a, b, c);
  AddTriangle(verts, color, c, d, a);
}

Vector2 GetDirection(int degrees) {
  // 360 gives exactly what 0 does, so that a whole ellipse has no seam.
  float angle = static_cast<float>(degrees % 360) * DegreesToRadians;
  return {std::cos(angle), std::sin(angle)};
}

// Calls visit with the directions in which each step of the arc begins and ends.
template <class Visit>
void VisitSteps(int offset, int length, const Visit& visit) {
  // Whole numbers throughout: 180 gives 30 steps of 6 degrees, while 100 gives 16 steps that end
  // at 96. Below 6 there are no steps, and the check in the next line avoids a division by zero.
  int segments = length / 6;
  int step = segments == 0 ? 0 : length / segments;
  for (int i = 0; i < segments; ++i)
    visit(GetDirection(offset + i * step), GetDirection(offset + (i + 1) * step));
}

// How far the two sides of a border lie outside of the shape's edge.
struct Band {
  // With size 4, an inner border reaches from -4 to 0 and an outer one from 0 to 4.
  Band(int size, OutlineType type)
      : Inner(type == OutlineType::Inner ? static_cast<float>(-size) : 0),
        Outer(type == OutlineType::Outer ? static_cast<float>(size) : 0) {}
  float Inner, Outer;
};

}  // namespace

void GraphicUtil::AddRectFill(TriangleStream& verts, const Rect& rect, Color color, FillType fillType) {
  if (fillType == FillType::None || IsEmpty(rect)) return;
  AddQuad(verts, color, {rect.X, rect.Y}, {rect.X, rect.Top()}, {rect.Right(), rect.Top()},
          {rect.Right(), rect.Y});
}

void GraphicUtil::AddEllipseFill(TriangleStream& verts, const Rect& rect, Color color, FillType fillType,
                                 int offset, int length) {
  if (fillType == FillType::None || IsEmpty(rect)) return;
  Vector2 center = rect.Center(), radii = rect.Size() / 2;
  VisitSteps(offset, length, [&](Vector2 from, Vector2 to) {
    AddTriangle(verts, color, center, center + from * radii, center + to * radii);
  });
}

void GraphicUtil::AddRectOutline(TriangleStream& verts, const Rect& rect, Color color, int size,
                                 OutlineType outlineType, EdgeType edgeType) {
  if (outlineType == OutlineType::None || IsEmpty(rect)) return;
  auto [i, o] = Band(size, outlineType);
  float left = rect.X, right = rect.Right(), bottom = rect.Y, top = rect.Top();
  // Outside means a larger coordinate at the top and right but a smaller one at the left and
  // bottom, hence the changing signs. An outer border of size 4 on a top edge at 100 covers 100 to
  // 104.
  switch (edgeType) {
    case EdgeType::Top:
      return AddQuad(verts, color, {left, top + i}, {left, top + o}, {right, top + o}, {right, top + i});
    case EdgeType::Left:
      return AddQuad(verts, color, {left - o, bottom}, {left - o, top}, {left - i, top}, {left - i, bottom});
    case EdgeType::Bottom:
      return AddQuad(verts, color, {left, bottom - i}, {left, bottom - o}, {right, bottom - o},
                     {right, bottom - i});
    case EdgeType::Right:
      return AddQuad(verts, color, {right + o, bottom}, {right + o, top}, {right + i, top},
                     {right + i, bottom});
  }
}

void GraphicUtil::AddEllipseOutline(TriangleStream& verts, const Rect& rect, Color color, int size,
                                    OutlineType outlineType, int offset, int length) {
  if (outlineType == OutlineType::None || IsEmpty(rect)) return;
  Band band(size, outlineType);
  Vector2 center = rect.Center();
  // Both radii change by the same amount. For 100 by 60 and an inner border of 4, the band runs
  // from radii 46 and 26 to 50 and 30.
  Vector2 inner = rect.Size() / 2 + Vector2(band.Inner, band.Inner);
  Vector2 outer = rect.Size() / 2 + Vector2(band.Outer, band.Outer);
  VisitSteps(offset, length, [&](Vector2 from, Vector2 to) {
    AddQuad(verts, color, center + from * inner, center + from * outer, center + to * outer,
            center + to * inner);
  });
}

}  // namespace KippoUI
