#pragma once

#include "ui/ShapeGraphic.h"

namespace KippoUI {

// Its rectangle, with round corners.
class RectangleGraphic final : public ShapeGraphic {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Of the corners. More than half of the shorter side counts as that.
  float GetRadius() const { return m_Radius; }
  void SetRadius(float radius);

 protected:
  void AddFill(const Engine::Rect& rect, TriangleStream& verts) const override;

 private:
  float m_Radius = 0;
};

}  // namespace KippoUI
