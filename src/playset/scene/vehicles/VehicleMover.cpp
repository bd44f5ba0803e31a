/*
 * Moves a vehicle sideways and rolls its wheels to match. Drag, forces and friction all set the
 * speed through the same bound, which depends on the place at that moment.
 */
#include "playset/scene/vehicles/VehicleMover.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Spots::Vehicles {

void VehicleMover::Declare(ClassBuilder& c) {
  c.Field("Mass", &VehicleMover::m_Mass);
  c.Field("Friction", &VehicleMover::m_Friction);
  c.Field("Wheels", &VehicleMover::m_Wheels);
  c.Field("LeftBound", &VehicleMover::m_LeftBound);
  c.Field("RightBound", &VehicleMover::m_RightBound);
}

Vector2 VehicleMover::BoundVelocity(Vector2 velocity) const {
  // At x 4 with a right bound of 5, a speed of 1 is cut to 0.2. Beyond a bound, only the way back
  // is open.
  return {BoundSpeed(velocity.X, m_Moveable->GetLocalPosition().X, m_LeftBound, m_RightBound), 0};
}

void VehicleMover::UpdateMover() {
  // Setting the speed anew also bounds it for the present place, before the move.
  SetVelocity(GetVelocity() * (1 - m_Friction));
  m_Moveable->ApplyVelocity();
  RollWheels(m_Wheels, GetVelocity().X);
}

void RollWheels(const std::vector<Ref<Core::Rotatable>>& wheels, float speed) {
  for (const Ref<Core::Rotatable>& wheel : wheels)
    if (float radius = wheel ? wheel->GetLength() : 0; radius > 0) {
      // The minus sign turns the wheels against the sign of the speed. Missing wheels and those of
      // length 0 were skipped above.
      wheel->SetAngularVelocity(-speed / radius);
      wheel->ApplyVelocity();
    }
}

}  // namespace KippoPlayset::Spots::Vehicles

ENGINE_CLASS(KippoPlayset::Spots::Vehicles::VehicleMover)
