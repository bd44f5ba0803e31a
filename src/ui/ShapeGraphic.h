#pragma once

#include "engine/ui/Graphic.h"
#include "ui/GraphicUtil.h"

namespace KippoUI {

// Base of the graphics that fill a shape in their rectangle with their colour.
class ShapeGraphic : public Engine::Graphic {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // With None, only its outline is seen.
  FillType GetType() const { return m_Type; }
  void SetType(FillType type);

 protected:
  virtual void AddFill(const Engine::Rect& rect, TriangleStream& verts) const = 0;
  void Build(const Engine::Rect& rect, Engine::VertexList& vertices) final;

 private:
  FillType m_Type = FillType::Fill;
};

}  // namespace KippoUI
