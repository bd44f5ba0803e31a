/*
 * Fills a rectangle with round corners from the parts that RectanglePieces computes, which
 * RectangleOutline uses too.
 */
#include "ui/RectangleGraphic.h"

#include "ui/ShapePieces.h"

using namespace Engine;

namespace KippoUI {

void RectangleGraphic::Declare(ClassBuilder& c) {
  ShapeGraphic::Declare(c);
  c.Field("Radius", &RectangleGraphic::m_Radius);
}

void RectangleGraphic::SetRadius(float radius) {
  if (std::exchange(m_Radius, radius) != radius) Invalidate();
}

void RectangleGraphic::AddFill(const Rect& rect, TriangleStream& verts) const {
  RectanglePieces pieces(rect, m_Radius);
  for (const Arc& corner : pieces.Corners)
    GraphicUtil::AddEllipseFill(verts, corner.Square, GetColor(), GetType(), corner.Offset, 90);
  // Wide and Tall cross in the middle, so only the ends of Wide are filled, or a translucent
  // colour would be drawn twice there. For 100 x 60 with radius 10, the ends are 10 x 40 and Tall
  // is 80 x 60.
  Rect left{rect.X, pieces.Wide.Y, pieces.Radius, pieces.Wide.Height};
  Rect right{rect.Right() - pieces.Radius, left.Y, left.Width, left.Height};
  for (const Rect& piece : {left, pieces.Tall, right})
    GraphicUtil::AddRectFill(verts, piece, GetColor(), GetType());
}

}  // namespace KippoUI

ENGINE_CLASS(KippoUI::RectangleGraphic)
