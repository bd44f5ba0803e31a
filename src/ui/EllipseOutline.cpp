/*
 * Draws an ellipse's border as one arc of 360 degrees.
 */
#include "ui/EllipseOutline.h"

namespace KippoUI {

void EllipseOutline::AddOutline(const Engine::Rect& rect, TriangleStream& verts) const {
  AddArc(verts, {rect, 0}, 360);
}

}  // namespace KippoUI

ENGINE_CLASS(KippoUI::EllipseOutline)
