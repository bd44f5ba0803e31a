/*
 * Slows the kart by friction, moves it, rolls its wheels and brings it back in at the other bound.
 * UpdateMover sets m_KeepMoving before SetVelocity reads it to choose the least speed.
 */
#include "playsets/glimmet/hauntedhouse/LoopVehicleMover.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Glimmet::Spots::HauntedHouse {

void LoopVehicleMover::Declare(ClassBuilder& c) {
  c.Field("MinSpeedMagnitude", &LoopVehicleMover::m_MinSpeedMagnitude);
  c.Field("Mass", &LoopVehicleMover::m_Mass);
  c.Field("Friction", &LoopVehicleMover::m_Friction);
  c.Field("Wheels", &LoopVehicleMover::m_Wheels);
  c.Field("LeftBound", &LoopVehicleMover::m_LeftBound);
  c.Field("RightBound", &LoopVehicleMover::m_RightBound);
  c.Field("DistanceToRepelBound", &LoopVehicleMover::m_DistanceToRepelBound);
}

void LoopVehicleMover::SetVelocity(Vector2 velocity) {
  float least = m_KeepMoving ? m_MinSpeedMagnitude : 0;
  // Keeps the direction: with a least speed of 0.1, -0.02 becomes -0.1.
  m_Moveable->SetVelocity({Sign(velocity.X) * std::max(std::abs(velocity.X), least), 0});
}

bool LoopVehicleMover::ShouldAvoidBounds() const {
  float x = m_Moveable->GetLocalPosition().X;
  return x < m_LeftBound + m_DistanceToRepelBound || x > m_RightBound - m_DistanceToRepelBound;
}

void LoopVehicleMover::UpdateMover(bool isActive, bool isGrabbed) {
  // Near a bound even an empty kart keeps moving, so that it does not come to rest there. A
  // grabbed one may stand still.
  m_KeepMoving = !isGrabbed && (isActive || ShouldAvoidBounds());
  SetVelocity(GetVelocity() * (1 - m_Friction));
  m_Moveable->ApplyVelocity();
  KippoPlayset::Spots::Vehicles::RollWheels(m_Wheels, GetVelocity().X);

  if (Vector2 position = m_Moveable->GetLocalPosition();
      position.X < m_LeftBound || position.X > m_RightBound) {
    bool didLoopRight = position.X > m_RightBound;
    // Raised before the jump, so the dragger lets go first.
    OnDidLoop.Raise(didLoopRight);
    // Set exactly on the bound, which does not count as beyond it, so it does not loop straight
    // back.
    m_Moveable->SetLocalPosition({didLoopRight ? m_LeftBound : m_RightBound, position.Y});
  }
}

}  // namespace Glimmet::Spots::HauntedHouse

ENGINE_CLASS(Glimmet::Spots::HauntedHouse::LoopVehicleMover)
