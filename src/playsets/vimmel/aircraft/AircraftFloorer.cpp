/*
 * Lets the aircraft fall and reports its touchdown. CalculateFloorForce must follow ApplyFloorer
 * in a step, as it looks for the floor found there.
 */
#include "playsets/vimmel/aircraft/AircraftFloorer.h"

using namespace Engine;

namespace Vimmel::Vehicles {

using KippoPlayset::Flooring::FloorPoint;

void AircraftFloorer::OnStart() {
  // Has to be known before the snap, since GetFloorAt answers with its height.
  m_StartPoint = Ref<KippoPlayset::Core::Moveable>(GetMoveable())->GetPosition();
  m_Floorable->SnapToFloor(this);
}

FloorPoint AircraftFloorer::GetFloorBetween(Vector2 a, Vector2 b) {
  const float y = m_StartPoint.Y;
  // With the floor at 2, a move from 3 to 2.5 misses, but one from 3 to 2 lands.
  const bool misses = (a.Y > y && b.Y > y) || (a.Y < y && b.Y < y);
  return misses ? FloorPoint() : GetFloorAt(b.X);
}

void AircraftFloorer::ApplyGravity() {
  if (!IsFloored()) KippoPlayset::Core::Dropper::ApplyDropForce(this, m_Dropper->GetGravity());
}

void AircraftFloorer::ApplyFloorer() {
  if (!IsFloored()) m_Floorable->ApplyFloor(this);
}

Vector2 AircraftFloorer::CalculateFloorForce(Vector2 velocity) {
  if (!IsFloored() || velocity.Y >= 0) return {};
  const Vector2 force(0, -velocity.Y);
  OnLandingForce.Raise(*this, force);
  return force;
}

}  // namespace Vimmel::Vehicles

ENGINE_CLASS(Vimmel::Vehicles::AircraftFloorer)
