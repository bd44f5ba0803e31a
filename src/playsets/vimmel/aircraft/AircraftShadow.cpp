/*
 * Offsets the shadow by the aircraft's rise since it was enabled.
 */
#include "playsets/vimmel/aircraft/AircraftShadow.h"

#include "engine/scene/Transform.h"

using namespace Engine;

namespace Vimmel::Vehicles {

void AircraftShadow::OnEnable() {
  // Taken as ground level, so the aircraft should stand when this is enabled.
  m_Ground = m_Aircraft->GetLocalPosition().Y;
  Subscribe<&KippoPlayset::Core::Moveable::OnDidMove, &AircraftShadow::OnDidMove>(m_Aircraft);
}

void AircraftShadow::OnDidMove() {
  const float height = std::max(0.0f, m_Aircraft->GetLocalPosition().Y - m_Ground);
  // At a height of 5 this is 1 / 1.5, about 0.67.
  const float scale = 1 / (1 + 0.1f * height);
  GetTransform().SetLocalPosition({0, -height});
  GetTransform().SetLocalScale({scale, scale, 1});
}

}  // namespace Vimmel::Vehicles

ENGINE_CLASS(Vimmel::Vehicles::AircraftShadow)
