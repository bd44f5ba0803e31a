#pragma once

#include "engine/frame/World.h"
#include "engine/physics/PresenceList.h"

namespace Engine {

class Collider;

// Knows the colliders that are switched on.
class PhysicsSystem final : public WorldSystem {
 public:
  static PhysicsSystem& Get() { return World::Current().GetSystem<PhysicsSystem>(); }

  void SetPresent(Collider& collider, bool isPresent);
  const PresenceList<Collider>& GetColliders() const { return m_Colliders; }

 private:
  PresenceList<Collider> m_Colliders;
};

}  // namespace Engine
