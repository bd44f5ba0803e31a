/*
 * Binds the shared outline code to an EllipseGraphic, whose border is a single arc all the way
 * round.
 */
#pragma once

#include "ui/EllipseGraphic.h"
#include "ui/ShapeOutline.h"

namespace KippoUI {

// The border of an EllipseGraphic.
class EllipseOutline final : public ShapeOutline {
 public:
  EllipseGraphic* GetGraphic() const override { return GetComponent<EllipseGraphic>(); }

 protected:
  void AddOutline(const Engine::Rect& rect, TriangleStream& verts) const override;
};

}  // namespace KippoUI
