#pragma once

#include "engine/scene/Component.h"

namespace Kestrow::Terrain {

// Marks an end of the road: a vehicle stays between the outermost ones.
class RoadMarker final : public Engine::Component {};

}  // namespace Kestrow::Terrain
