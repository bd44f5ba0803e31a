#pragma once

#include "engine/scene/Component.h"
#include "playset/core/rotation/ITorqueable.h"

namespace KippoPlayset::Core {

// Passes torques on to a target that the scene names, as ForceRouting does with forces.
class TorqueRouting final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  ITorqueable* GetTarget() const;
  void ApplyTorque(float torque);

 private:
  Engine::Ref<ITorqueable> m_Target;
};

}  // namespace KippoPlayset::Core
