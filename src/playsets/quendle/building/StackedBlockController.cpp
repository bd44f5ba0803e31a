/*
 * Follows the grid of one pile and keeps a set of the blocks in it. A block that joins is told
 * that it has entered the air, and one that is removed, or that reports leaving its bounds, is
 * told that it has left. UpdateElements places the view of each block in the set by its grid model
 * and then steps its bounds checker.
 */
#include "playsets/quendle/building/StackedBlockController.h"

using namespace Engine;

namespace Quendle::Blocks {

void StackedBlockController::Declare(ClassBuilder& c) {
  c.Field("GriddableStack", &StackedBlockController::m_GriddableStack);
}

void StackedBlockController::OnEnable() {
  Grids::GridController& grid = m_GriddableStack->GetGridController();
  Subscribe<&Grids::GridController::OnGriddableAdded, &StackedBlockController::GriddableAdded>(grid);
  Subscribe<&Grids::GridController::OnGriddableRemoved, &StackedBlockController::GriddableRemoved>(grid);
}

void StackedBlockController::GriddableAdded(Grids::IGriddable& piece) {
  auto* block = As<Block>(piece);
  if (!block) return;
  m_Blocks.Add(*block);
  Subscribe<&Block::OnLeftBounds, &StackedBlockController::RemoveBlock>(block);
  block->Send(BlockMessage::EnteredAir);
}

void StackedBlockController::GriddableRemoved(Grids::IGriddable& piece) {
  if (auto* block = As<Block>(piece)) RemoveBlock(*block);
}

// Called by the grid's event and by the block's own; it does not itself take the block out of the
// pile's grid.
void StackedBlockController::RemoveBlock(Block& block) {
  m_Blocks.Remove(block);
  Unsubscribe<&Block::OnLeftBounds, &StackedBlockController::RemoveBlock>(block);
  block.Send(BlockMessage::LeftAir);
}

void StackedBlockController::UpdateElements() {
  m_Blocks.ForEach([](Block& block) {
    block.GetViewController().UpdatePosition(block.GetGriddable().GetGridModel());
    block.UpdateBoundsChecker();
  });
}

}  // namespace Quendle::Blocks

ENGINE_CLASS(Quendle::Blocks::StackedBlockController)
