/*
 * Keeps a set of citizens in step with the grid of their pile. The grid's events add and remove
 * them, and each change is passed on to this controller's own listeners. UpdateElements carries
 * the riders along and takes those that reach the ground off the stack.
 */
#include "playsets/quendle/citizens/StackedCitizenController.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle::Citizens {

void StackedCitizenController::Declare(ClassBuilder& c) {
  c.Field("Ground", &StackedCitizenController::m_Ground);
}

void StackedCitizenController::OnEnable() {
  Grids::GridController& grid = m_GriddableStack->GetGridController();
  Subscribe<&Grids::GridController::OnGriddableAdded, &StackedCitizenController::GriddableAdded>(grid);
  Subscribe<&Grids::GridController::OnGriddableRemoved, &StackedCitizenController::GriddableRemoved>(grid);
}

void StackedCitizenController::GriddableAdded(Grids::IGriddable& piece) {
  // Blocks come through the same event; the cast gives null for them.
  auto* citizen = As<Citizen>(piece);
  if (!citizen) return;
  m_Citizens.Add(*citizen);
  // Before the event, so that Idle does not replace what a listener starts.
  citizen->Idle();
  OnAddedCitizen.Raise(*citizen);
}

void StackedCitizenController::GriddableRemoved(Grids::IGriddable& piece) {
  auto* citizen = As<Citizen>(piece);
  if (!citizen) return;
  m_Citizens.Remove(*citizen);
  OnRemovedCitizen.Raise(*citizen);
}

void StackedCitizenController::UpdateElements() {
  m_Citizens.ForEach([&](Citizen& citizen) {
    // First, so that UpdateCitizen finds the drag model where the pile has brought the grid model.
    citizen.GetGriddable().PutDragModelOnGridModel();
    citizen.UpdateCitizen();
    // Exactly level with the ground already counts as having hit it.
    if (citizen.GetPosition().Y > m_Ground->GetPosition().Y) return;
    m_GriddableStack->RemoveFromStack(citizen);
    OnCitizenHitGround.Raise(citizen);
  });
}

}  // namespace Quendle::Citizens

ENGINE_CLASS(Quendle::Citizens::StackedCitizenController)
