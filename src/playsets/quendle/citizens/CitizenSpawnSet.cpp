/*
 * Picks templates for others to copy and records each one handed out. The same record serves the
 * limit and the ban on repeats, so a citizen who came another way uses up its template too.
 */
#include "playsets/quendle/citizens/CitizenSpawnSet.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"

using namespace Engine;

namespace Quendle::Citizens {

void CitizenSpawnSet::Declare(ClassBuilder& c) {
  c.Field("CitizenType", &CitizenSpawnSet::m_CitizenType);
  c.Field("Unique", &CitizenSpawnSet::m_Unique);
  c.Field("Count", &CitizenSpawnSet::m_Count);
}

Citizen* CitizenSpawnSet::GetCitizen(int index) {
  if (m_Count > 0 && std::ssize(m_SpawnedCitizens) >= m_Count) return nullptr;
  std::vector<Citizen*> candidates = GetComponentsInChildren<Citizen>(WithInactive);
  if (m_Unique)
    for (const Ref<Citizen>& spawned : m_SpawnedCitizens) std::erase(candidates, spawned.Get());
  if (candidates.empty()) return nullptr;
  const int count = static_cast<int>(candidates.size());
  // The index counts what is left: in a unique set, once the first of three is gone, index 0 is
  // the second.
  if (index < 0 || index >= count) index = Random::Range(0, count);
  return m_SpawnedCitizens.emplace_back(candidates[static_cast<size_t>(index)]).Get();
}

void CitizenSpawnSet::OnManualSpawn(std::string_view citizenName) {
  // Without the suffix, find gives npos and substr keeps the whole name.
  const std::string_view name = citizenName.substr(0, citizenName.find("(Clone)"));
  for (Citizen* original : GetComponentsInChildren<Citizen>(WithInactive))
    if (original->GetSceneObject().GetName() == name) m_SpawnedCitizens.emplace_back(original);
}

}  // namespace Quendle::Citizens

ENGINE_CLASS(Quendle::Citizens::CitizenSpawnSet)
