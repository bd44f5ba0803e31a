/*
 * Steps the parts of the kart in a fixed order and passes the force of a landing piece to both
 * mover and suspension.
 */
#include "playsets/glimmet/hauntedhouse/LoopVehicleDriver.h"

using namespace Engine;
using namespace KippoPlayset::Sockets;

namespace Glimmet::Spots::HauntedHouse {

void LoopVehicleDriver::OnEnable() {
  Subscribe<&SnappingForce::OnForceAt, &LoopVehicleDriver::OnForceAt>(m_SnappingForce);
}

void LoopVehicleDriver::UpdateDriver(bool isRideActive) {
  // First, so that the mover is told whether the kart is grabbed now.
  m_Dragger->UpdateDragger();
  m_Mover->UpdateMover(isRideActive, m_Dragger->IsGrabbed());
  m_Suspension->ApplyLoad(*m_SnappingForce);
  m_Suspension->UpdateSuspension();
}

void LoopVehicleDriver::OnForceAt(Vector2 force, Vector2) {
  m_Mover->ApplyForce(force);
  m_Suspension->ApplyForce(force);
}

}  // namespace Glimmet::Spots::HauntedHouse

ENGINE_CLASS(Glimmet::Spots::HauntedHouse::LoopVehicleDriver)
