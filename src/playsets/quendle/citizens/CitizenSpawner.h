#pragma once

#include "playsets/quendle/citizens/CitizenSpawnSet.h"

namespace Quendle::Citizens {

// Copies citizens from the sets below it.
class CitizenSpawner final : public Engine::Component {
 public:
  // Null when no set has one.
  Citizen* SpawnCitizen(CitizenType type, int index, Engine::SceneObject& parent);
  // For one that came into the town in another way.
  void OnManualSpawn(const Citizen& citizen);

 private:
  Engine::AllInChildren<CitizenSpawnSet, Engine::WithInactive> m_CitizenSets{this};
};

}  // namespace Quendle::Citizens
