#pragma once

#include "playset/core/rotation/Rotatable.h"

namespace KippoPlayset::Rotation {

// A damped spring that turns a rotatable until its x axis points away from this object.
class RotationSpringTarget final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // One step.
  void UpdateTarget();

 private:
  Engine::Ref<Core::Rotatable> m_Rotatable;
  float m_Stiffness = 0;
  float m_Damping = 0;
};

}  // namespace KippoPlayset::Rotation
