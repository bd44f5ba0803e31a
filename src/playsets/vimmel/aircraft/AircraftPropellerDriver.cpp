/*
 * Drives the shaft of a propeller step by step: torque while someone is at it, then friction, then
 * the turn itself. The last two also run without torque, which lets it coast.
 */
#include "playsets/vimmel/aircraft/AircraftPropellerDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace Vimmel::Vehicles {

void AircraftPropellerDriver::Declare(ClassBuilder& c) {
  c.Field("Propeller", &AircraftPropellerDriver::m_Propeller);
  c.Field("Grabbable", &AircraftPropellerDriver::m_Grabbable);
  c.Field("Socket", &AircraftPropellerDriver::m_Socket);
  c.Field("Throttle", &AircraftPropellerDriver::m_Throttle);
  c.Field("Friction", &AircraftPropellerDriver::m_Friction);
}

void AircraftPropellerDriver::OnEnable() { RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance()); }

void AircraftPropellerDriver::UpdateDriver() {
  auto* shaft = KippoPlayset::Core::RotatableUtil::GetRotatable(m_Propeller);
  if (!shaft) return;
  if ((m_Grabbable && m_Grabbable->IsGrabbed()) || (m_Socket && !m_Socket->IsEmpty()))
    shaft->ApplyTorque(m_Throttle);
  // Friction takes its share after the torque, which limits the speed: if each step adds 2 and
  // friction is 0.1, it settles at 18, as (18 + 2) * 0.9 = 18.
  shaft->SetAngularVelocity(shaft->GetAngularVelocity() * (1 - Clamp01(m_Friction)));
  shaft->ApplyVelocity();
}

}  // namespace Vimmel::Vehicles

ENGINE_CLASS(Vimmel::Vehicles::AircraftPropellerDriver)
