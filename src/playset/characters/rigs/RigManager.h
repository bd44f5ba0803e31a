#pragma once

#include "engine/core/Registration.h"
#include "engine/scene/Singleton.h"
#include "playset/characters/rigs/RigDriver.h"
#include "playset/collections/RefSet.h"

namespace KippoPlayset::Rigs {

// The scene's singleton that steps all rigs. Its scene controller calls UpdateRigs once a frame.
class RigManager final : public Engine::SceneSingleton<RigManager> {
 public:
  void Add(RigDriver& rig) { m_RigDrivers.Add(rig); }
  void Remove(RigDriver& rig) { m_RigDrivers.Remove(rig); }
  using Registration = Engine::AddAndRemove<&RigManager::Add, &RigManager::Remove>;

  void UpdateRigs();

 private:
  Utils::Collections::RefSet<RigDriver> m_RigDrivers;
};

}  // namespace KippoPlayset::Rigs
