#pragma once

#include "engine/scene/Component.h"

namespace Kestrow::Destination {

// Puts the story's vehicle on the postcard: of its children it shows the one with that VehicleType's name.
class PhotoVehicle final : public Engine::Component {
 public:
  void OnEnable() override;
};

}  // namespace Kestrow::Destination
