#pragma once

#include "engine/scene/Component.h"
#include "playsets/kestrow/common/core/StoryTypes.h"

namespace Kestrow::PitStop::Fuel {

// Tells a multiplexer which destination its object stands for.
class LocationTypeSelector final : public Engine::Component, public virtual ILocation {
 public:
  static void Declare(Engine::ClassBuilder& c);
  LocationType GetLocationType() const override { return m_LocationType; }

 private:
  LocationType m_LocationType = LocationType::Unknown;
};

}  // namespace Kestrow::PitStop::Fuel
