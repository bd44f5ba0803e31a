/*
 * Draws four arcs and four edges around the same pieces that the graphic fills, with the graphic's
 * own radius.
 */
#include "ui/RectangleOutline.h"

namespace KippoUI {

void RectangleOutline::AddOutline(const Engine::Rect& rect, TriangleStream& verts) const {
  RectanglePieces pieces(rect, GetGraphic()->GetRadius());
  for (const Arc& corner : pieces.Corners) AddArc(verts, corner, 90);
  // Wide touches the left and right sides, Tall the top and bottom.
  AddEdge(verts, pieces.Wide, EdgeType::Left);
  AddEdge(verts, pieces.Wide, EdgeType::Right);
  AddEdge(verts, pieces.Tall, EdgeType::Top);
  AddEdge(verts, pieces.Tall, EdgeType::Bottom);
}

}  // namespace KippoUI

ENGINE_CLASS(KippoUI::RectangleOutline)
