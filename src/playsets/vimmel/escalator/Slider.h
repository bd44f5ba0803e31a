#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/motion/Moveable.h"

namespace Vimmel::Controls {

// A thumb on a straight track along its object's x axis, with the middle at the origin. The thumb is the
// first Moveable and Grabbable below. Let go, it coasts to rest and stays there.
class Slider final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The thumb's place, as a value from min at the left end to max at the right.
  float GetValue(float min, float max) const;
  // One step.
  void UpdateSlider();
  // A detent: pins a held thumb to the middle when it is that near.
  void SnapToMiddle(float distance);

 private:
  Engine::Vector2 ClampedPoint(Engine::Vector2 point) const;
  void UpdateGrabOffset(float decay);

  Engine::InChildren<KippoPlayset::Core::Grabbable> m_Grabbable{this};
  Engine::InChildren<KippoPlayset::Core::Moveable> m_Thumb{this};
  float m_TrackLength = 0;
  // The share of the way to the finger that becomes its velocity, and of the speed that goes in a free step.
  float m_DragResponse = 0, m_Friction = 0;
};

}  // namespace Vimmel::Controls
