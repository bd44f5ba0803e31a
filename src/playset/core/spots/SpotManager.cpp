#include "playset/core/spots/SpotManager.h"

namespace KippoPlayset::Spots {

void SpotManager::UpdateDrivers() {
  m_Drivers.ForEach([](ISpotDriver& driver) { driver.UpdateDriver(); });
}

}  // namespace KippoPlayset::Spots

ENGINE_CLASS(KippoPlayset::Spots::SpotManager)
