#pragma once

#include "playsets/kestrow/common/core/StoryTypes.h"
#include "playsets/kestrow/common/multiplexers/Multiplexer.h"

namespace Kestrow {

// Shows one of the destinations below it: that of the story, whenever it is enabled.
class LocationMultiplexer final : public Multiplexer<ILocation, LocationType, &ILocation::GetLocationType> {
 public:
  LocationType GetLocationType() { return GetValue(); }
  // Null when none is shown.
  ILocation* GetActiveLocation() const { return GetActive(); }

  void OnEnable() override;
};

}  // namespace Kestrow
