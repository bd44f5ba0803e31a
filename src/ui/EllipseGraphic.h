#pragma once

#include "ui/ShapeGraphic.h"

namespace KippoUI {

// The ellipse that fills its rectangle.
class EllipseGraphic final : public ShapeGraphic {
 protected:
  void AddFill(const Engine::Rect& rect, TriangleStream& verts) const override;
};

}  // namespace KippoUI
