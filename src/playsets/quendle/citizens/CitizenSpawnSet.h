#pragma once

#include "playsets/quendle/citizens/Citizen.h"

namespace Quendle::Citizens {

// The looks of one type of citizen: inactive templates below its object.
class CitizenSpawnSet final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  CitizenType GetType() const { return m_CitizenType; }
  // A random one for an index out of range. Null when it has no more to give.
  Citizen* GetCitizen(int index);
  // Counts the template of that name, with or without "(Clone)", as handed out.
  void OnManualSpawn(std::string_view citizenName);

 private:
  CitizenType m_CitizenType = CitizenType::None;
  // Each template only once.
  bool m_Unique = false;
  // The most that it hands out; 0 for no limit.
  int m_Count = 0;
  std::vector<Engine::Ref<Citizen>> m_SpawnedCitizens;
};

}  // namespace Quendle::Citizens
