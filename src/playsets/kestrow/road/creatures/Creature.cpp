/*
 * Switches a creature between animations and measures how far the vehicle is.
 */
#include "playsets/kestrow/road/creatures/Creature.h"

#include "engine/scene/Transform.h"
#include "playsets/kestrow/road/creatures/Passing.h"

using namespace Engine;

namespace Kestrow::Driving::Interactive {

void Creature::Show(std::string_view key) {
  // Without a multiplexer the current animator stays null, which counts as complete, so states
  // that wait for an animation still move on.
  if (!m_Multiplexer) return;
  m_CurrentAnimator = m_Multiplexer->GetAnimator(key);
  m_Multiplexer->Solo(m_CurrentAnimator.Get());
}

void Creature::Play(std::string_view key) {
  Show(key);
  if (m_CurrentAnimator) m_CurrentAnimator->Play();
}

std::optional<float> Creature::GetVehicleDistance() const {
  std::optional<Vector2> way = GetWayToVehicle(GetTransform());
  return way ? std::optional(way->Length()) : std::nullopt;
}

}  // namespace Kestrow::Driving::Interactive
