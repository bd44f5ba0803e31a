/*
 * Binds the shared outline code to a CapsuleGraphic and adds the arcs and edges of that shape.
 */
#pragma once

#include "ui/CapsuleGraphic.h"
#include "ui/ShapeOutline.h"

namespace KippoUI {

// The border of a CapsuleGraphic.
class CapsuleOutline final : public ShapeOutline {
 public:
  CapsuleGraphic* GetGraphic() const override { return GetComponent<CapsuleGraphic>(); }

 protected:
  void AddOutline(const Engine::Rect& rect, TriangleStream& verts) const override;
};

}  // namespace KippoUI
