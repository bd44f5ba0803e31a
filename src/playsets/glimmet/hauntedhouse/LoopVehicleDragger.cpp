/*
 * Adds to the base dragger that it lets go when the mover loops, as the kart then jumps away from
 * the finger.
 */
#include "playsets/glimmet/hauntedhouse/LoopVehicleDragger.h"

#include "playsets/glimmet/hauntedhouse/LoopVehicleMover.h"

using namespace Engine;

namespace Glimmet::Spots::HauntedHouse {

void LoopVehicleDragger::OnEnable() {
  VehicleDraggerBase::OnEnable();
  Subscribe<&LoopVehicleMover::OnDidLoop, &LoopVehicleDragger::OnLoop>(GetComponent<LoopVehicleMover>());
}

}  // namespace Glimmet::Spots::HauntedHouse

ENGINE_CLASS(Glimmet::Spots::HauntedHouse::LoopVehicleDragger)
