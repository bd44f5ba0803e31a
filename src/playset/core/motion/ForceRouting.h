#pragma once

#include "engine/scene/Component.h"
#include "playset/core/motion/IForceable.h"

namespace KippoPlayset::Core {

// Passes the forces of the behaviours beside it on to a target that the scene names. On an object with a
// spring that is the spring, whose energy limit then holds. It is no IForceable itself, so that searches find
// only what takes forces.
class ForceRouting final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  IForceable* GetTarget() const;
  void ApplyForce(Engine::Vector2 force);

 private:
  Engine::Ref<IForceable> m_Target;
};

}  // namespace KippoPlayset::Core
