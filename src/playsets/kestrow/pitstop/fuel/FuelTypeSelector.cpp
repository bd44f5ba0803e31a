/*
 * Declares the fuel as a field, so that data can set it; otherwise it stays Gas.
 */
#include "playsets/kestrow/pitstop/fuel/FuelTypeSelector.h"

#include "engine/core/Fields.h"

namespace Kestrow::PitStop::Fuel {

void FuelTypeSelector::Declare(Engine::ClassBuilder& c) {
  c.Field("FuelType", &FuelTypeSelector::m_FuelType);
}

}  // namespace Kestrow::PitStop::Fuel

ENGINE_CLASS(Kestrow::PitStop::Fuel::FuelTypeSelector)
