/*
 * Fills a capsule from two half ellipses and the rectangle between them, as CapsulePieces divides
 * it.
 */
#include "ui/CapsuleGraphic.h"

#include "ui/ShapePieces.h"

namespace KippoUI {

void CapsuleGraphic::AddFill(const Engine::Rect& rect, TriangleStream& verts) const {
  CapsulePieces pieces(rect);
  // Half a turn makes 30 triangles of 6 degrees.
  GraphicUtil::AddEllipseFill(verts, pieces.First.Square, GetColor(), GetType(), pieces.First.Offset, 180);
  GraphicUtil::AddRectFill(verts, pieces.Middle, GetColor(), GetType());
  GraphicUtil::AddEllipseFill(verts, pieces.Second.Square, GetColor(), GetType(), pieces.Second.Offset, 180);
}

}  // namespace KippoUI

ENGINE_CLASS(KippoUI::CapsuleGraphic)
