/*
 * Registers the friction and bounciness of a surface as named fields of an engine class.
 */
#include "engine/physics/PhysicsMaterial.h"

#include "engine/core/Fields.h"

namespace Engine {

void PhysicsMaterial::Declare(ClassBuilder& c) {
  c.Field("Friction", &PhysicsMaterial::m_Friction);
  c.Field("Bounciness", &PhysicsMaterial::m_Bounciness);
}

}  // namespace Engine

ENGINE_CLASS(Engine::PhysicsMaterial)
