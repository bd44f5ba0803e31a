#pragma once

#include "playset/core/grabbing/IDraggable.h"

namespace KippoPlayset::Core {

// The rule by which held things follow the finger: in each step a share of the way that is left, so they
// never overshoot. Items that are null, or lack a component, are left alone.
class Dragger final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  float GetStiffness() const { return m_Stiffness; }
  // Takes the point at which the item is held that share of the way to the finger.
  static Engine::Vector2 CalculateDragVelocity(IDraggable* item, float stiffness);
  // One step.
  void ApplyDragger(IDraggable* item) const;
  // The faster the item moves, the sooner its origin slides under the finger.
  void DecayGrabOffset(IDraggable* item) const;

 private:
  // From 0 to 1.
  float m_Stiffness = 0.4f;
  // The share of the offset that goes for each unit of way.
  float m_GrabOffsetDecayRate = 0.5f;
};

}  // namespace KippoPlayset::Core
