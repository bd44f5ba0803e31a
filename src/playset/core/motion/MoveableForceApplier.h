#pragma once

#include "playset/core/motion/IForceable.h"
#include "playset/core/motion/Moveable.h"

namespace KippoPlayset::Core {

// Lets forces push a moveable. Without a mass above 0 they do nothing.
class MoveableForceApplier final : public Engine::Component, public virtual IForceable {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ApplyForce(Engine::Vector2 force) override;

 private:
  Engine::Ref<Moveable> m_Moveable;
  float m_Mass = 1;
};

}  // namespace KippoPlayset::Core
