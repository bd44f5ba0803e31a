#pragma once

#include "engine/core/TypeName.h"
#include "engine/scene/Lookup.h"
#include "playset/core/spots/SpotManager.h"

namespace KippoPlayset::Spots::Common {

// Base of the spot drivers that step one component: the first Part on their object or below. Without one,
// such a driver warns once and does nothing.
template <class Part, bool IncludeInactive = false>
class SinglePartDriver : public Engine::Component, public virtual ISpotDriver {
 public:
  void OnEnable() override { RegisterWith(SpotManager::GetInstance()); }

  void UpdateDriver() final {
    if (m_Part) return Step(*m_Part);
    Engine::Log::Warning(this, "{0} has no {1} to drive.", GetName(), Engine::FullTypeName(typeid(Part)));
    SetEnabled(false);
  }

 protected:
  virtual void Step(Part& part) = 0;

  Engine::InChildren<Part, IncludeInactive> m_Part{this};
};

}  // namespace KippoPlayset::Spots::Common
