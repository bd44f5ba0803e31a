#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace Engine {

// A rectangle in a canvas. It hangs on the rectangle of the object above it: the anchors are two places
// there, from (0, 0) at the lower left to (1, 1) at the upper right. Anchors on one spot keep the rectangle's
// size, anchors apart stretch it. The pivot is the place in the rectangle that its object's transform stands
// for.
//
// It moves its object's transform, whose z, rotation and scale stay free. Code may also move the transform
// itself; the rectangle then stays there, as far from its anchors. Without a rectangle above it, the size is
// its own and the transform places it.
class RectTransform final : public Component {
 public:
  static void Declare(ClassBuilder& c);
  // The object's rectangle; it gets one when it has none.
  static RectTransform& Of(SceneObject& object);

  void SetAnchors(Vector2 min, Vector2 max);
  Vector2 GetPivot() const { return m_Pivot; }
  void SetPivot(Vector2 pivot);
  // How much larger than the space between its anchors it is.
  void SetSizeDelta(Vector2 delta);
  // From the anchors to the pivot.
  Vector2 GetAnchorOffset() const;
  void SetAnchorOffset(Vector2 position);

  // In the object's own space, so around the pivot.
  Rect GetRect() const;
  // Keeps the anchors.
  void SetSize(Vector2 size);

  // Brings the transform, and all rectangles below, in line with the rectangle above. Canvases do it in every
  // frame; call it when the right places are needed at once after a change of the tree.
  void Arrange();

 protected:
  void OnPresenceChanged(bool isPresent) override;

 private:
  friend class LayoutGroup;

  // Takes that area in the space of the rectangle above, whatever its anchors. Those below are left.
  void Cover(const Rect& rect);
  const RectTransform* GetAbove() const;
  Vector2 GetSize() const;
  // From the pivot of the rectangle above to the anchors.
  Vector2 GetAnchorPoint(const RectTransform& above) const;
  bool WasMoved() const;
  void Place();

  Vector2 m_AnchorMin{0.5f, 0.5f}, m_AnchorMax{0.5f, 0.5f}, m_Pivot{0.5f, 0.5f}, m_SizeDelta{100, 100},
      m_AnchorOffset;
  // Where the transform was put last, below which rectangle and from which anchor point.
  Vector2 m_PlacedAt, m_PlacedFrom;
  Ref<RectTransform> m_PlacedBelow;
  bool m_IsPlaced = false;
};

}  // namespace Engine
