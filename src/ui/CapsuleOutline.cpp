/*
 * Builds the border of a capsule from two half-turn arcs and two straight edges. An upright
 * capsule has its straight edges left and right, a lying one at top and bottom.
 */
#include "ui/CapsuleOutline.h"

namespace KippoUI {

void CapsuleOutline::AddOutline(const Engine::Rect& rect, TriangleStream& verts) const {
  CapsulePieces pieces(rect);
  if (pieces.IsUpright) {
    AddArc(verts, pieces.First, 180);
    AddEdge(verts, pieces.Middle, EdgeType::Left);
    AddArc(verts, pieces.Second, 180);
    AddEdge(verts, pieces.Middle, EdgeType::Right);
  } else {
    AddEdge(verts, pieces.Middle, EdgeType::Top);
    AddArc(verts, pieces.First, 180);
    AddEdge(verts, pieces.Middle, EdgeType::Bottom);
    AddArc(verts, pieces.Second, 180);
  }
}

}  // namespace KippoUI

ENGINE_CLASS(KippoUI::CapsuleOutline)
