#pragma once

#include "engine/core/Registration.h"
#include "engine/scene/Singleton.h"
#include "playset/collections/SortedSet.h"
#include "playset/core/spots/ISpotDriver.h"

namespace KippoPlayset::Spots {

// The scene's singleton that steps its spot drivers.
class SpotManager final : public Engine::SceneSingleton<SpotManager> {
 public:
  void AddDriver(ISpotDriver& driver) { m_Drivers.Add(driver, driver.GetDriverPriority()); }
  void RemoveDriver(ISpotDriver& driver) { m_Drivers.Remove(driver); }
  using Registration = Engine::AddAndRemove<&SpotManager::AddDriver, &SpotManager::RemoveDriver>;

  // Once a frame, by the scene's controller.
  void UpdateDrivers();

 private:
  Utils::Collections::SortedSet<ISpotDriver> m_Drivers;
};

}  // namespace KippoPlayset::Spots
