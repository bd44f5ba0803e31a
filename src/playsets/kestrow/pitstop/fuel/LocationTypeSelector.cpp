/*
 * Declares the destination as a field, so that data can set it; otherwise it stays Unknown.
 */
#include "playsets/kestrow/pitstop/fuel/LocationTypeSelector.h"

#include "engine/core/Fields.h"

namespace Kestrow::PitStop::Fuel {

void LocationTypeSelector::Declare(Engine::ClassBuilder& c) {
  c.Field("LocationType", &LocationTypeSelector::m_LocationType);
}

}  // namespace Kestrow::PitStop::Fuel

ENGINE_CLASS(Kestrow::PitStop::Fuel::LocationTypeSelector)
