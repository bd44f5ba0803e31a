#pragma once

#include "playset/characters/eating/IEater.h"
#include "playset/core/proximity/ProximityPointMap.h"

namespace KippoPlayset::Eating {

// Knows the open mouths below its object.
class EaterMap final : public Proximity::ProximityPointMap<IEater> {
 public:
  // As GetPoints. Mouths do not tell when they move.
  std::span<const Engine::Ref<IEater>> GetEaters(Engine::Vector2 min, Engine::Vector2 max) {
    UpdateAllPoints();
    return GetPoints(min, max);
  }
};

}  // namespace KippoPlayset::Eating
