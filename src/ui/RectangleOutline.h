#pragma once

#include "ui/RectangleGraphic.h"
#include "ui/ShapeOutline.h"

namespace KippoUI {

// The border of a RectangleGraphic. An outer one leaves sharp corners open: give them a radius of at least 1.
class RectangleOutline final : public ShapeOutline {
 public:
  RectangleGraphic* GetGraphic() const override { return GetComponent<RectangleGraphic>(); }

 protected:
  void AddOutline(const Engine::Rect& rect, TriangleStream& verts) const override;
};

}  // namespace KippoUI
