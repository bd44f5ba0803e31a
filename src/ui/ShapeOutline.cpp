/*
 * Adds a border to the vertices of a shape. Modify borrows a list, has the derived class fill it
 * through AddOutline and adds the triangles; AddArc and AddEdge supply the colour, size and type,
 * so that derived classes deal with geometry alone.
 */
#include "ui/ShapeOutline.h"

#include "ui/ListPool.h"

using namespace Engine;

namespace KippoUI {

void ShapeOutline::Declare(ClassBuilder& c) {
  c.Field("Color", &ShapeOutline::m_Color);
  c.Field("Size", &ShapeOutline::m_Size);
  c.Field("Type", &ShapeOutline::m_Type);
}

void ShapeOutline::SetColor(Color color) {
  if (std::exchange(m_Color, color) != color) Invalidate();
}
void ShapeOutline::SetSize(int size) {
  if (std::exchange(m_Size, size) != size) Invalidate();
}
void ShapeOutline::SetType(OutlineType type) {
  if (std::exchange(m_Type, type) != type) Invalidate();
}

void ShapeOutline::Modify(const Rect& rect, VertexList& vertices) {
  // Thanks to this test, AddOutline can use GetGraphic without checking for null.
  if (!GetGraphic() || m_Type == OutlineType::None || GraphicUtil::IsEmpty(rect)) return;
  auto verts = ListPool<UIVertex>::Get();
  AddOutline(rect, *verts);
  vertices.AddTriangles(*verts);
  // Clears the list, so its triangles must have been added before.
  ListPool<UIVertex>::Put(verts);
}

void ShapeOutline::AddArc(TriangleStream& verts, const Arc& arc, int length) const {
  GraphicUtil::AddEllipseOutline(verts, arc.Square, m_Color, m_Size, m_Type, arc.Offset, length);
}

void ShapeOutline::AddEdge(TriangleStream& verts, const Rect& rect, EdgeType edge) const {
  GraphicUtil::AddRectOutline(verts, rect, m_Color, m_Size, m_Type, edge);
}

}  // namespace KippoUI
