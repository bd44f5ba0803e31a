#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/MeshEffect.h"
#include "ui/GraphicUtil.h"
#include "ui/ShapePieces.h"

namespace KippoUI {

// Base of the borders. Each belongs to one kind of shape, on its own object, and is drawn over that one's
// fill. It leaves other graphics as they are.
class ShapeOutline : public Engine::MeshEffect {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Color GetColor() const { return m_Color; }
  void SetColor(Engine::Color color);
  // Its width in units of the canvas.
  int GetSize() const { return m_Size; }
  void SetSize(int size);
  OutlineType GetType() const { return m_Type; }
  void SetType(OutlineType type);
  // The shape that it goes round; null when its object has none of its kind.
  virtual Engine::Graphic* GetGraphic() const = 0;

  void Modify(const Engine::Rect& rect, Engine::VertexList& vertices) final;

 protected:
  // Only called with a graphic.
  virtual void AddOutline(const Engine::Rect& rect, TriangleStream& verts) const = 0;
  void AddArc(TriangleStream& verts, const Arc& arc, int length) const;
  void AddEdge(TriangleStream& verts, const Engine::Rect& rect, EdgeType edge) const;

 private:
  Engine::Color m_Color{0, 0, 0};
  int m_Size = 1;
  OutlineType m_Type = OutlineType::Outer;
};

}  // namespace KippoUI
