#pragma once

#include "engine/physics/RigidBody.h"
#include "engine/scene/Lookup.h"

namespace Kestrow::Garage {

// The kinematic body that takes the row of vehicles along.
class ScrollAreaSlider final : public Engine::Component {
 public:
  Engine::RigidBody& GetRigidbody() const { return *m_Rigidbody; }

  // The point of the scene that it eases to while no finger holds it.
  Engine::Vector3 Target;

 private:
  Engine::OnSelf<Engine::RigidBody> m_Rigidbody{this};
};

}  // namespace Kestrow::Garage
