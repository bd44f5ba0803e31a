#pragma once

#include "playset/characters/looking/ILookTarget.h"
#include "playset/core/proximity/ProximityPointMap.h"

namespace KippoPlayset::Looking {

// Knows what is worth looking at below its object just now.
class LookTargetMap final : public Proximity::ProximityPointMap<ILookTarget> {
 public:
  // As GetPoints. Targets do not tell when they move.
  std::span<const Engine::Ref<ILookTarget>> GetTargets(Engine::Vector2 min, Engine::Vector2 max) {
    UpdateAllPoints();
    return GetPoints(min, max);
  }
};

}  // namespace KippoPlayset::Looking
