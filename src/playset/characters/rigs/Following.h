#pragma once

#include "playset/core/motion/Moveable.h"

namespace KippoPlayset::Rigs {

// Moves by way of the velocity, so that the motion reactors below feel it.
inline void MoveTowardsAnchor(Core::Moveable& moveable, Engine::Vector2 target, float share = 1) {
  moveable.SetVelocity((target - moveable.GetPosition()) * share);
  moveable.ApplyVelocity();
}

// A share of a turn, the shorter way round, as the normalized interpolation of quaternions gives it.
inline float GetShareOfTurn(float degrees, float share) {
  float half = Engine::DeltaAngle(0, degrees) * Engine::DegreesToRadians / 2;
  return 2 * Engine::RadiansToDegrees *
         std::atan2(Engine::Lerp(0, std::sin(half), share), Engine::Lerp(1, std::cos(half), share));
}

}  // namespace KippoPlayset::Rigs
