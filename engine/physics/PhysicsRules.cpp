#include "engine/physics/PhysicsRules.h"

#include "engine/core/PerWorld.h"

namespace Engine::Physics {
namespace {
PerWorld<FlatPhysicsRules> s_FlatRules;
PerWorld<DeepPhysicsRules> s_DeepRules;
}  // namespace

FlatPhysicsRules& GetFlatRules() { return *s_FlatRules; }
DeepPhysicsRules& GetDeepRules() { return *s_DeepRules; }

}  // namespace Engine::Physics
