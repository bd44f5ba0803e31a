#pragma once

#include "engine/scene/Component.h"
#include "playsets/kestrow/common/core/StoryTypes.h"

namespace Kestrow::PitStop::Fuel {

// Tells a multiplexer which fuel its object stands for.
class FuelTypeSelector final : public Engine::Component, public virtual IFuelType {
 public:
  static void Declare(Engine::ClassBuilder& c);
  FuelType GetFuelType() const override { return m_FuelType; }

 private:
  FuelType m_FuelType = FuelType::Gas;
};

}  // namespace Kestrow::PitStop::Fuel
