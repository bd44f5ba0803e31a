/*
 * Picks the aircraft's next velocity from the finger's pull or its own motion.
 */
#include "playsets/vimmel/aircraft/AircraftDragger.h"

using namespace Engine;

namespace Vimmel::Vehicles {

Vector2 AircraftDragger::CalculateDragForce(bool isFloored) const {
  if (!IsGrabbed()) return m_Aircraft->GetVelocity();
  const Vector2 pull = GetPull();
  // On the ground a pull of (0.2, -0.1) becomes (0.2, 0).
  return {pull.X, isFloored ? std::max(pull.Y, 0.0f) : pull.Y};
}

}  // namespace Vimmel::Vehicles

ENGINE_CLASS(Vimmel::Vehicles::AircraftDragger)
