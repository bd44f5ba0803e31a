#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/eating/IEater.h"

namespace KippoPlayset::Spots::Splats {

// An eater without a mouth: the observers on its object and above splash the colours of the food that it is
// given. It enters no map of eaters by itself.
class SplatEmitter final : public Engine::Component, public virtual Eating::IEater {
 public:
  Engine::Vector2 GetPosition() const override;
  KippoUtils::Depth::Layer* GetMouthLayer() const override { return m_Layer.Get(); }
  KippoUtils::Depth::Layer* GetSplatLayer() const override { return m_Layer.Get(); }
  void Eat(Eating::IEdible& edible) override;

 private:
  Engine::OnSelf<KippoUtils::Depth::Layer> m_Layer{this};
  Engine::AllInParents<Eating::IEatObserver> m_Observers{this};
};

}  // namespace KippoPlayset::Spots::Splats
