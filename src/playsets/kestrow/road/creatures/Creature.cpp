#include "playsets/kestrow/road/creatures/Creature.h"

#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;

namespace Kestrow::Driving::Interactive {

void Creature::Show(std::string_view key) {
  if (!m_Multiplexer) return;
  m_CurrentAnimator = m_Multiplexer->GetAnimator(key);
  m_Multiplexer->Solo(m_CurrentAnimator.Get());
}

void Creature::Play(std::string_view key) {
  Show(key);
  if (m_CurrentAnimator) m_CurrentAnimator->Play();
}

std::optional<float> Creature::GetVehicleDistance() const {
  const VehicleController* vehicle = VehicleController::GetCurrent();
  if (!vehicle) return std::nullopt;
  return Vector2::Distance(vehicle->GetPosition(), GetTransform().GetPosition().XY());
}

}  // namespace Kestrow::Driving::Interactive
