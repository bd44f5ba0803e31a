/*
 * Makes the strength of the tug a field; with its default of 0 the finger does not tilt the body.
 */
#include "playsets/vimmel/aircraft/AircraftSuspensionDragger.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Vimmel::Vehicles {

void AircraftSuspensionDragger::Declare(ClassBuilder& c) {
  c.Field("Strength", &AircraftSuspensionDragger::m_Strength);
}

}  // namespace Vimmel::Vehicles

ENGINE_CLASS(Vimmel::Vehicles::AircraftSuspensionDragger)
