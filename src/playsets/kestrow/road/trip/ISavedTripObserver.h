#pragma once

namespace Kestrow::Terrain {

class TripBuilder;

// For the controller of the scene, above the trip builder.
class ISavedTripObserver {
 public:
  virtual ~ISavedTripObserver() = default;
  // The road of a saved trip stands again, and TripBuilder::GetRestoreVehiclePosition still tells its place.
  virtual void OnRestoreSavedTrip(TripBuilder& trip) = 0;
};

}  // namespace Kestrow::Terrain
