#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/ILayoutElement.h"

namespace Engine {

// Lines up the rectangles right below its object that are switched on: in a row from the left, or in a column
// from the top. The canvas has it done in every frame.
//
// An item keeps its own width or height unless a layout element on it asks for one. Those that do shrink
// towards their least size when room is short, and share what is left over. A group asks for what its items
// need, so rows may be the items of a column.
class LayoutGroup final : public Component, public virtual ILayoutElement {
 public:
  static void Declare(ClassBuilder& c);

  // Horizontal for a row.
  void SetAxis(LayoutAxis axis) { m_Axis = axis; }
  // Between two items.
  float GetSpacing() const { return m_Spacing; }
  void SetSpacing(float spacing) { m_Spacing = spacing; }
  // What stays free inside its rectangle: at the left and at the right, and at the top and at the bottom.
  void SetPadding(Vector2 padding) { m_Padding = padding; }
  // Where items lie that do not fill it, from (0, 0) at the lower left to (1, 1) at the upper right.
  void SetAlignment(Vector2 alignment) { m_Alignment = alignment; }

  LayoutSize GetLayoutSize(LayoutAxis axis) const override;

 protected:
  void OnPresenceChanged(bool isPresent) override;

 private:
  friend class RectTransform;

  void PlaceItems(const Rect& rect) const;

  LayoutAxis m_Axis = LayoutAxis::Horizontal;
  float m_Spacing = 0;
  Vector2 m_Padding;
  Vector2 m_Alignment{0.5f, 0.5f};
};

}  // namespace Engine
