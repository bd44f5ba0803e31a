#pragma once

#include "engine/physics/Collision.h"
#include "engine/scene/Component.h"

namespace Kestrow::Terrain {

// The device vibrates when a wheel meets its collider.
class RoadVibrate final : public Engine::Component, public virtual Engine::ICollisionObserver {
 public:
  void OnCollisionBegan(const Engine::Collision& collision) override;
};

}  // namespace Kestrow::Terrain
