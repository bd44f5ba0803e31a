#pragma once

#include <optional>
#include <vector>

#include "engine/core/Math.h"
#include "playsets/kestrow/road/trip/SeededRandom.h"

namespace Kestrow::Terrain {

// The stretches of a curve that are still free: disjoint intervals of its parameter, in order.
class FreeRanges {
 public:
  explicit FreeRanges(Engine::Vector2 whole) : m_Ranges{whole} {}

  // The middle of a place of that width, with one draw. Longer stretches are likelier. None when it fits
  // nowhere.
  std::optional<float> GetRandomSpawnX(SeededRandom& random, float width) const;
  void ExcludeRange(float from, float to);
  const std::vector<Engine::Vector2>& Get() const { return m_Ranges; }

 private:
  std::vector<Engine::Vector2> m_Ranges;
};

}  // namespace Kestrow::Terrain
