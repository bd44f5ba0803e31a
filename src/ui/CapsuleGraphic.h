#pragma once

#include "ui/ShapeGraphic.h"

namespace KippoUI {

// Its rectangle with half circles for the two shorter sides.
class CapsuleGraphic final : public ShapeGraphic {
 protected:
  void AddFill(const Engine::Rect& rect, TriangleStream& verts) const override;
};

}  // namespace KippoUI
