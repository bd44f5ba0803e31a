#pragma once

#include "touch/TouchArea.h"

namespace KippoPlayset::Core {

// Catches a finger that just misses a small thing. A finger misses by millimetres, and what is large on a
// tablet is small on a phone, so the area has a least size on the screen. Of several areas under the finger
// only that with the nearest middle is hit. What is hidden, as behind a door, or out of view is not caught.
class ReachArea final : public KippoTouch::TouchArea {
 public:
  static void Declare(Engine::ClassBuilder& c);

  using TouchArea::HitTest;
  bool HitTest(Engine::Vector3 screenPoint) override;

 private:
  // From the middle, in the scene. Infinite outside, and while the area is off.
  float CalculateDistance(Engine::Vector2 screenPoint) const;
  // Whether any part of the thing is in view, with nothing in front of it.
  bool IsShown() const;

  // The area of the thing itself, below its depth layer. Without one it always counts as shown.
  Engine::Ref<TouchArea> m_Thing;
  // The least width and height, in millimetres.
  float m_MinSize = 18;
};

}  // namespace KippoPlayset::Core
