/*
 * Drops whoever sits on a seat into a pond when a lever is tipped. ActivateDunk moves the rider
 * from the seat to the moving socket, UpdateDriver makes that socket fall, and Splash hands the
 * rider to the pond and pushes the targets. Tipping the lever back only closes the seat, so a fall
 * under way goes on.
 */
#include "playsets/glimmet/dunktank/DunkTankDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;
using namespace KippoPlayset;

namespace Glimmet::Spots::DunkTank {

void DunkTankDriver::Flipper::Declare(ClassBuilder& c) {
  c.Field("RotationSpring", &Flipper::RotationSpring);
  c.Field("ActiveAngle", &Flipper::ActiveAngle);
  c.Field("RestAngle", &Flipper::RestAngle);
}

void DunkTankDriver::Declare(ClassBuilder& c) {
  c.Field("SeatSocket", &DunkTankDriver::m_SeatSocket);
  c.Field("MovingSocket", &DunkTankDriver::m_MovingSocket);
  c.Field("Flippers", &DunkTankDriver::m_Flippers);
  c.Field("RotatableLever", &DunkTankDriver::m_RotatableLever);
  c.Field("FloatingDriver", &DunkTankDriver::m_FloatingDriver);
  c.Field("Gravity", &DunkTankDriver::m_Gravity);
  c.Field("Targets", &DunkTankDriver::m_Targets);
}

void DunkTankDriver::OnEnable() {
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  Subscribe<&RotatableLever::OnDidActivate, &DunkTankDriver::ActivateDunk>(m_RotatableLever);
  Subscribe<&RotatableLever::OnDidDeactivate, &DunkTankDriver::Reset>(m_RotatableLever);
}

void DunkTankDriver::ActivateDunk() {
  if (Sockets::ISocketable* rider = m_SeatSocket->GetFirstContent()) {
    // One who is still falling makes room.
    Splash();
    // The last fall left this socket below with its speed, so it is put back at the seat and
    // stopped before the rider joins it.
    GetFall().SetPosition(m_SeatSocket->GetPosition());
    GetFall().SetVelocity({});
    m_MovingSocket->Attach(rider);
  }
  // Last, since a socket that loses its stack lets pieces snap again.
  SetOpen(true);
}

void DunkTankDriver::SetOpen(bool isOpen) {
  for (Flipper& flipper : m_Flippers)
    if (flipper.RotationSpring)
      flipper.RotationSpring->SetRestAngle(isOpen ? flipper.ActiveAngle : flipper.RestAngle);
  // Looked up on each call; a seat without such a point just has its flaps turned.
  if (auto* point = Sockets::SocketProximityPoint::FindInstance(m_SeatSocket.Get()))
    point->SetEnabled(!isOpen);
}

void DunkTankDriver::UpdateDriver() {
  // With nobody falling, the velocity gathers no gravity.
  if (m_MovingSocket->IsEmpty()) return;
  Core::Moveable& fall = GetFall();
  // Tested before the move, so the splash comes in the step after the one that reached the water.
  if (m_FloatingDriver->IsInWater(fall)) return Splash();
  // Gravity is added before the velocity is applied: from rest, the default of 0.01 gives downward
  // speeds of 0.01, 0.02 and 0.03 in the first three steps.
  fall.SetVelocity(fall.GetVelocity() - Vector2(0, m_Gravity));
  fall.ApplyVelocity();
}

// Ends a fall, either in the water or early because the next rider needs the socket. If no piece
// is in it, the targets get no force.
void DunkTankDriver::Splash() {
  auto* rider = As<Pieces::IPiece>(m_MovingSocket->GetFirstContent());
  if (!rider) return;
  m_FloatingDriver->GetSocketDriver()->TemporarilySocketPiece(*rider);
  for (const auto& target : m_Targets)
    if (target) target->ApplyForce({0, 1});
}

}  // namespace Glimmet::Spots::DunkTank

ENGINE_CLASS(Glimmet::Spots::DunkTank::DunkTankDriver)
