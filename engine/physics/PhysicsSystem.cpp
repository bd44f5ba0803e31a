#include "engine/physics/PhysicsSystem.h"

#include "engine/physics/Collider.h"

namespace Engine {

void PhysicsSystem::SetPresent(Collider& collider, bool isPresent) { m_Colliders.Set(collider, isPresent); }

}  // namespace Engine
