#include "playset/core/spots/SpotManager.h"

#include "depth/Layer.h"

namespace KippoPlayset::Spots {

void SpotManager::UpdateDrivers() {
  // Several shelves may fill in one frame, and each new piece moves hundreds of layers.
  const KippoUtils::Depth::Layer::Batch batch;
  m_Drivers.ForEach([](ISpotDriver& driver) { driver.UpdateDriver(); });
}

}  // namespace KippoPlayset::Spots

ENGINE_CLASS(KippoPlayset::Spots::SpotManager)
