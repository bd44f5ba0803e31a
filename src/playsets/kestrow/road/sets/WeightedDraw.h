#pragma once

#include <vector>

#include "engine/core/Log.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"

// Weighted random choice among records that have a RandomWeight and say whether they CanSpawn.
namespace Kestrow::Terrain::WeightedDraw {

// A cap below zero is none.
constexpr bool IsBelowCap(int count, int cap) { return cap < 0 || count < cap; }

template <class Config>
int GetTotalWeight(const std::vector<Config>& configs) {
  int total = 0;
  for (const Config& config : configs)
    if (config.CanSpawn()) total += config.RandomWeight;
  return total;
}

// One draw. Null, with a warning and without a draw, when nothing is left in the set.
template <class Config>
Config* Draw(std::vector<Config>& configs, SeededRandom& random, const Engine::Asset& set) {
  if (int total = GetTotalWeight(configs); total > 0) {
    int rest = TripBuilder::RandomRange(random, 1, total + 1);
    for (Config& config : configs)
      if (config.CanSpawn() && (rest -= config.RandomWeight) <= 0) return &config;
  }
  Engine::Log::Warning(&set, "Tile Set '{0}' has no more valid tiles to spawn", set.GetName());
  return nullptr;
}

}  // namespace Kestrow::Terrain::WeightedDraw
