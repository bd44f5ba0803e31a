#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/ILayoutElement.h"

namespace Engine {

// Says how large its object is to be in a layout group, over what its graphic asks for:
//
//   Engine.LayoutElement: {Width: {Min: 100, Flexible: 1}, Height: {Preferred: 80}}
class LayoutElement final : public Component, public virtual ILayoutElement {
 public:
  static void Declare(ClassBuilder& c);

  LayoutSize GetLayoutSize(LayoutAxis axis) const override {
    return axis == LayoutAxis::Horizontal ? m_Width : m_Height;
  }
  void SetLayoutSize(LayoutAxis axis, LayoutSize size) {
    (axis == LayoutAxis::Horizontal ? m_Width : m_Height) = size;
  }
  int GetLayoutPriority() const override { return 1; }

 private:
  LayoutSize m_Width, m_Height;
};

}  // namespace Engine
