/*
 * Estimates in each frame when the vehicle will arrive, and fires shortly before. Fire clears
 * m_ReadyToFire, and the end of a body's overlap sets it again.
 */
#include "playsets/kestrow/road/stunts/Fireworks.h"

#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "playsets/kestrow/road/stunts/VehicleContact.h"

using namespace Engine;

namespace Kestrow::Terrain {

void Fireworks::Fire() {
  if (!std::exchange(m_ReadyToFire, false)) return;
  if (m_Particles) m_Particles->Restart();
  if (m_AudioSet) m_AudioSet->Play("Hit");
}

void Fireworks::OnFrame() {
  constexpr float MinimumSpeed = 0.001f, LeadTime = 0.75f;
  const Driving::VehicleController* vehicle = m_ReadyToFire && m_Scene ? m_Scene->GetVehicle() : nullptr;
  float speed = vehicle ? vehicle->GetSpeed() : 0;
  // Also covers a missing vehicle, whose speed counts as 0, and keeps the division below from a
  // zero speed.
  if (std::abs(speed) <= MinimumSpeed) return;
  // Both parts are signed: 3 units to the left at speed -6 gives 0.5 seconds, while a vehicle
  // driving away gives a negative time.
  float seconds = (GetTransform().GetPosition().X - vehicle->GetPosition().X) / speed;
  if (seconds > 0 && seconds < LeadTime) Fire();
}

void Fireworks::OnOverlapEnded(Collider& other) {
  if (VehicleContact::IsBody(other)) m_ReadyToFire = true;
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::Fireworks)
