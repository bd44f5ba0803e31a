#pragma once

#include "playsets/kestrow/common/core/StoryTypes.h"

namespace Kestrow::Core {

// The three choices of a journey: whom we visit, where, and in which vehicle.
class IStory {
 public:
  virtual ~IStory() = default;

  virtual CharacterType GetCharacter() const = 0;
  virtual LocationType GetLocation() const = 0;
  virtual VehicleType GetVehicle() const = 0;
};

}  // namespace Kestrow::Core
