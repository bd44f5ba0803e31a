#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/looking/LookTargetMap.h"

namespace Glimmet::Spots::PrizeSpinner {

// Makes its object worth looking at while it is enabled.
class SpinWheelLookTarget final : public Engine::Component,
                                  public virtual KippoPlayset::Looking::ILookTarget {
 public:
  Engine::Vector2 GetPosition() const override;
  bool IsActive() const override { return m_Map && m_Map->Contains(*this); }
  void OnEnable() override { RegisterWith(m_Map); }

 private:
  Engine::InParents<KippoPlayset::Looking::LookTargetMap> m_Map{this};
};

}  // namespace Glimmet::Spots::PrizeSpinner
