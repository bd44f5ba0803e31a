#pragma once

#include "playset/core/motion/IMoveable.h"

namespace KippoPlayset::Core {

// The rule by which things fall. Items that are null, or have no moveable, are left alone.
class Dropper final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Vector2 GetGravity() const { return {0, -m_Gravity}; }
  static void ApplyDropForce(IMoveable* item, Engine::Vector2 gravity);
  // One step: gravity, then the move.
  void ApplyDropper(IMoveable* item) const;

 private:
  // Units per step, gained in each step.
  float m_Gravity = 0.015f;
};

}  // namespace KippoPlayset::Core
