/*
 * Places the camera's anchor once, as it starts, from the bounds that the vehicle has at that
 * moment; without a vehicle above it the anchor stays put. The other markers need only their
 * registration.
 */
#include "playsets/kestrow/driving/vehicle/VehicleMarkers.h"

#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;

namespace Kestrow::Driving {

void CameraAnchor::OnStart() {
  if (auto* vehicle = GetComponentInParents<VehicleController>())
    GetTransform().SetPosition(GetBottomCenter(vehicle->GetBounds()));
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::VehicleAxle)
ENGINE_CLASS(Kestrow::Driving::VehicleMask)
ENGINE_CLASS(Kestrow::Driving::DriverAnchor)
ENGINE_CLASS(Kestrow::Driving::SuitcaseAnchor)
ENGINE_CLASS(Kestrow::Driving::CameraAnchor)
