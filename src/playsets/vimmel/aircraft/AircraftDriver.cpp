/*
 * Runs the aircraft's step: gravity and the finger set a velocity, the mover carries it out and
 * the floorer stops the fall, then landing, drag and loads go into the suspension. The velocity
 * lies in the aircraft's Moveable, so each call builds on the one before.
 */
#include "playsets/vimmel/aircraft/AircraftDriver.h"

#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace Vimmel::Vehicles {

using KippoPlayset::Sockets::SnappingForce;
using KippoPlayset::Sockets::Socket;

void AircraftDriver::OnEnable() {
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  Subscribe<&SnappingForce::OnForceAtSocket, &AircraftDriver::OnForceAtSocket>(m_SnappingForce);
}

void AircraftDriver::UpdateDriver() {
  // Must come before the drag, which hands back the present velocity, fall included, while nobody
  // holds the aircraft.
  m_Floorer->ApplyGravity();
  m_Mover->SetVelocity(m_Dragger->CalculateDragForce(m_Floorer->IsFloored()));
  // A touchdown takes its downward part away.
  const Vector2 velocity = m_Mover->GetVelocity();
  m_Mover->UpdateMover(m_Floorer->IsFloored());
  m_Floorer->ApplyFloorer();

  // ApplyForceAt divides by the mass again, so below MaxForce a fall of 0.3 pushes the body down
  // by 0.3.
  m_Suspension->ApplyForce(-m_Suspension->GetMass() * m_Floorer->CalculateFloorForce(velocity));
  m_Suspension->ApplyForceAt(m_SuspensionDragger->CalculateDragForce(*m_Dragger, m_Floorer->IsFloored()),
                             m_Dragger->GetGrabPoint());
  for (const Socket& socket : m_SnappingForce->GetSockets())
    m_Suspension->ApplyForceAt(socket.GetNestedChildMass() * m_Suspension->GetGravity(),
                               socket.GetPosition());
  m_Suspension->UpdateSuspension();
}

void AircraftDriver::OnForceAtSocket(Vector2 force, Socket& socket) {
  // The mass is in the force already, so heavy passengers kick a lot harder. ForceClamp keeps that in hand.
  force *= socket.GetNestedChildMass();
  m_Suspension->ApplyForceAt(force, socket.GetPosition());
  // The upward part moves just the body.
  m_Mover->SetVelocity(m_Mover->GetVelocity() + Vector2(force.X / m_Suspension->GetMass(), 0));
}

}  // namespace Vimmel::Vehicles

ENGINE_CLASS(Vimmel::Vehicles::AircraftDriver)
