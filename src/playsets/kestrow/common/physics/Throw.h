#pragma once

#include "engine/core/Math.h"

namespace Kestrow::Physics {

// The velocity of a ballistic throw that comes down on the target. Its highest point lies `clearance` above
// the higher of the two points. Zero without gravity.
Engine::Vector2 GetThrowVelocity(Engine::Vector2 current, Engine::Vector2 target, float clearance,
                                 float gravityScale = 1);

}  // namespace Kestrow::Physics
