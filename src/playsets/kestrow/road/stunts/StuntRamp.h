#pragma once

#include "engine/physics/Collision.h"
#include "engine/scene/Component.h"

namespace Kestrow {

// Pushes wheels that roll up it, in every physics step. The name of its object says which way is up: "Left"
// rises to the right, "Right" to the left.
class StuntRamp final : public Engine::Component, public virtual Engine::ICollisionObserver {
 public:
  void OnCollisionLasts(const Engine::Collision& collision) override;
};

}  // namespace Kestrow
