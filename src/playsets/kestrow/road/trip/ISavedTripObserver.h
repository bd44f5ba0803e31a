#pragma once

namespace Kestrow::Terrain {

class TripBuilder;

// For the controller of the scene, above the trip builder.
class ISavedTripObserver {
 public:
  virtual ~ISavedTripObserver() = default;
  // A saved trip goes on, and TripBuilder::GetRestoreVehiclePosition still tells its place. Its road stands
  // again, unless a bonus trip has taken its place.
  virtual void OnRestoreSavedTrip(TripBuilder& trip) = 0;
};

}  // namespace Kestrow::Terrain
