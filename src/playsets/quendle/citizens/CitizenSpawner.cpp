/*
 * Takes the first template that a set of the wanted type still gives and copies it below the
 * parent; a set that has run out is passed over.
 */
#include "playsets/quendle/citizens/CitizenSpawner.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle::Citizens {

Citizen* CitizenSpawner::SpawnCitizen(CitizenType type, int index, SceneObject& parent) {
  for (CitizenSpawnSet& set : m_CitizenSets)
    if (const Citizen* original = set.GetType() == type ? set.GetCitizen(index) : nullptr) {
      Citizen& citizen = Clone(*original, &parent);
      // The templates are inactive, so the copy has to be switched on.
      citizen.GetSceneObject().SetActive(true);
      return &citizen;
    }
  return nullptr;
}

void CitizenSpawner::OnManualSpawn(const Citizen& citizen) {
  for (CitizenSpawnSet& set : m_CitizenSets)
    if (set.GetType() == citizen.GetType()) set.OnManualSpawn(citizen.GetSceneObject().GetName());
}

}  // namespace Quendle::Citizens

ENGINE_CLASS(Quendle::Citizens::CitizenSpawner)
