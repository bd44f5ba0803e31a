/*
 * Keeps the aircraft's velocity within its bounds and applies it once a step. SetVelocity can be
 * called repeatedly before that, as it moves nothing.
 */
#include "playsets/vimmel/aircraft/AircraftMover.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Vimmel::Vehicles {

void AircraftMover::Declare(ClassBuilder& c) {
  c.Field("Wheels", &AircraftMover::m_Wheels);
  c.Field("Friction", &AircraftMover::m_Friction);
  c.Field("LeftBound", &AircraftMover::m_LeftBound);
  c.Field("RightBound", &AircraftMover::m_RightBound);
}

void AircraftMover::SetVelocity(Vector2 velocity) {
  const auto [left, right] = std::minmax(m_LeftBound, m_RightBound);
  velocity.X =
      KippoPlayset::Spots::Vehicles::BoundSpeed(velocity.X, m_Moveable->GetLocalPosition().X, left, right);
  m_Moveable->SetVelocity(velocity);
}

void AircraftMover::UpdateMover(bool isFloored) {
  // A friction of 0.02 keeps 0.98 of the speed; one above 1 stops things instead of reversing
  // them.
  const float kept = Clamp01(1 - m_Friction);
  if (isFloored) {
    SetVelocity(GetVelocity() * kept);
    // Reads the velocity anew, so that the wheels match the speed left after friction and bounds.
    KippoPlayset::Spots::Vehicles::RollWheels(m_Wheels, GetVelocity().X);
  } else {
    for (const auto& wheel : m_Wheels) {
      wheel->SetAngularVelocity(wheel->GetAngularVelocity() * kept);
      wheel->ApplyVelocity();
    }
  }
  m_Moveable->ApplyVelocity();
}

}  // namespace Vimmel::Vehicles

ENGINE_CLASS(Vimmel::Vehicles::AircraftMover)
