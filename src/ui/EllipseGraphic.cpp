/*
 * Fills the rectangle's ellipse in one full turn of 60 triangles.
 */
#include "ui/EllipseGraphic.h"

namespace KippoUI {

void EllipseGraphic::AddFill(const Engine::Rect& rect, TriangleStream& verts) const {
  GraphicUtil::AddEllipseFill(verts, rect, GetColor(), GetType(), 0, 360);
}

}  // namespace KippoUI

ENGINE_CLASS(KippoUI::EllipseGraphic)
