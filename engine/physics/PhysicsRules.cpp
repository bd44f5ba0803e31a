/*
 * Hands out the physics rules by reference, so that a caller changes them in place.
 */
#include "engine/physics/PhysicsRules.h"

#include "engine/core/PerWorld.h"

namespace Engine::Physics {
namespace {
PerWorld<PhysicsRules2D> s_Rules2D;
PerWorld<PhysicsRules3D> s_Rules3D;
}  // namespace

PhysicsRules2D& GetRules2D() { return *s_Rules2D; }
PhysicsRules3D& GetRules3D() { return *s_Rules3D; }

}  // namespace Engine::Physics
