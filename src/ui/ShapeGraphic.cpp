/*
 * Lets derived classes write their triangles into a borrowed list, which Build then adds to the
 * graphic's vertices.
 */
#include "ui/ShapeGraphic.h"

#include "ui/ListPool.h"

using namespace Engine;

namespace KippoUI {

void ShapeGraphic::Declare(ClassBuilder& c) {
  Graphic::Declare(c);
  c.Field("Type", &ShapeGraphic::m_Type);
}

void ShapeGraphic::SetType(FillType type) {
  if (std::exchange(m_Type, type) != type) Invalidate();
}

void ShapeGraphic::Build(const Rect& rect, VertexList& vertices) {
  if (m_Type == FillType::None || GraphicUtil::IsEmpty(rect)) return;
  auto verts = ListPool<UIVertex>::Get();
  AddFill(rect, *verts);
  vertices.AddTriangles(*verts);
  // Only after AddTriangles, because Put clears the list.
  ListPool<UIVertex>::Put(verts);
}

}  // namespace KippoUI
