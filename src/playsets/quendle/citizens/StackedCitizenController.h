#pragma once

#include "playset/collections/RefSet.h"
#include "playsets/quendle/building/GriddableStack.h"
#include "playsets/quendle/citizens/Citizen.h"

namespace Quendle::Citizens {

// The citizens that ride on one pile. One belongs here for as long as the grid of the pile holds it.
class StackedCitizenController final : public Engine::Component,
                                       public virtual Grids::IStackedElementHandler {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<Citizen&> OnAddedCitizen, OnRemovedCitizen;
  // It has left the pile.
  Engine::Event<Citizen&> OnCitizenHitGround;

  bool Contains(const Citizen& citizen) const { return m_Citizens.Contains(citizen); }
  void UpdateElements() override;

  void OnEnable() override;

 private:
  void GriddableAdded(Grids::IGriddable& piece);
  void GriddableRemoved(Grids::IGriddable& piece);

  Engine::InParents<Grids::GriddableStack> m_GriddableStack{this};
  Engine::Ref<Engine::Transform> m_Ground;
  KippoPlayset::Utils::Collections::RefSet<Citizen> m_Citizens;
};

}  // namespace Quendle::Citizens
