/*
 * Splits the flight at its highest point: the heights give the time up and the time down, and
 * their sum gives the horizontal speed.
 */
#include "playsets/kestrow/common/physics/Throw.h"

#include "engine/physics/PhysicsRules.h"

namespace Kestrow::Physics {

Engine::Vector2 GetThrowVelocity(Engine::Vector2 current, Engine::Vector2 target, float clearance,
                                 float gravityScale) {
  float gravity = std::abs(Engine::Physics::GetRules2D().Gravity.Y * gravityScale);
  if (gravity == 0) return {};
  float top = std::max(current.Y, target.Y) + std::max(clearance, 0.0f);
  float riseTime = std::sqrt(2 * (top - current.Y) / gravity);
  // With gravity 10, both points at height 0 and a clearance of 5, it rises for 1 second, falls
  // for 1 and starts upwards at 10.
  float flightTime = riseTime + std::sqrt(2 * (top - target.Y) / gravity);
  // Equal heights without clearance leave no time to fly, and nothing to divide by.
  if (flightTime == 0) return {};
  return {(target.X - current.X) / flightTime, gravity * riseTime};
}

}  // namespace Kestrow::Physics
