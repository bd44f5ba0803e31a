/*
 * Steps the parts of a vehicle in an order that matters: the drag sets the velocity before the
 * mover uses it, the load is added before the suspension spends its forces, and the pipes get the
 * velocity that is left after friction and bounds.
 */
#include "playset/scene/vehicles/VehicleDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace KippoPlayset::Spots::Vehicles {

void VehicleDriver::OnEnable() {
  RegisterWith(SpotManager::GetInstance());
  Subscribe<&Sockets::SnappingForce::OnForceAt, &VehicleDriver::OnForceAt>(m_SnappingForce);
}

void VehicleDriver::UpdateDriver() {
  m_Dragger->UpdateDragger();
  m_Mover->UpdateMover();
  if (m_SnappingForce) m_Suspension->ApplyLoad(*m_SnappingForce);
  m_Suspension->UpdateSuspension();
  for (VehiclePipeDriver& pipe : m_Pipes) pipe.UpdatePipe(m_Mover->GetVelocity());
}

// The mover uses only the sideways part of the force, the suspension only the upright part.
void VehicleDriver::OnForceAt(Vector2 force, Vector2) {
  m_Mover->ApplyForce(force);
  m_Suspension->ApplyForce(force);
}

}  // namespace KippoPlayset::Spots::Vehicles

ENGINE_CLASS(KippoPlayset::Spots::Vehicles::VehicleDriver)
