/*
 * Redraws the propeller's picture whenever its Rotatable turns.
 */
#include "playsets/vimmel/aircraft/AircraftPropeller.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Vimmel::Vehicles {

using KippoPlayset::Core::Rotatable;

void AircraftPropeller::Declare(ClassBuilder& c) {
  c.Field("Rotatable", &AircraftPropeller::m_Rotatable);
  c.Field("View", &AircraftPropeller::m_View);
}

void AircraftPropeller::OnEnable() {
  Subscribe<&Rotatable::OnDidRotate, &AircraftPropeller::OnDidRotate>(m_Rotatable);
}

void AircraftPropeller::OnDidRotate(Rotatable& rotatable) {
  if (!m_View) return;
  Vector3 scale = m_View->GetLocalScale();
  // Full height at 0 degrees, none at 90, and upside down at 180. This replaces the picture's own
  // Y scale, while X and Z stay as they are.
  scale.Y = std::cos(rotatable.GetRadians());
  m_View->SetLocalScale(scale);
}

}  // namespace Vimmel::Vehicles

ENGINE_CLASS(Vimmel::Vehicles::AircraftPropeller)
