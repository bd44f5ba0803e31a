/*
 * Keeps the set of blocks on the building spot and turns what happens to them into sounds, bounces
 * and drags. The spot's add and remove events fill and empty the set and connect or disconnect the
 * block's own events, while the root event just plays the add sound. UpdateElements then moves the
 * grabbed blocks of the set with the dragger, and pulls one out of the spot once it has come to
 * another cell.
 */
#include "playsets/quendle/building/BuildingSpotBlockController.h"

using namespace Engine;

namespace Quendle::Blocks {

void BuildingSpotBlockController::Declare(ClassBuilder& c) {
  c.Field("BuildingSpot", &BuildingSpotBlockController::m_BuildingSpot);
  c.Field("Dragger", &BuildingSpotBlockController::m_Dragger);
  c.Field("BlockSoundPlayer", &BuildingSpotBlockController::m_BlockSoundPlayer);
}

void BuildingSpotBlockController::OnEnable() {
  Subscribe<&BuildingSpot::OnAddedToSpot, &BuildingSpotBlockController::AddedToSpot>(m_BuildingSpot);
  Subscribe<&BuildingSpot::OnRootAddedToSpot, &BuildingSpotBlockController::RootAdded>(m_BuildingSpot);
  Subscribe<&BuildingSpot::OnRemovedFromSpot, &BuildingSpotBlockController::RemovedFromSpot>(m_BuildingSpot);
}

void BuildingSpotBlockController::AddedToSpot(Grids::IGriddable& piece) {
  auto* block = As<Block>(piece);
  if (!block) return;
  // A rider comes here again with each landing; neither the set nor the events take it twice.
  m_Blocks.Add(*block);
  block->OnGrab.Add<&BuildingSpotBlockController::GrabbedBlock>(*this);
  // A bounce is handled like a grab: both reach the spot's GrabbedGriddable.
  block->OnBounce.Add<&BuildingSpotBlockController::GrabbedBlock>(*this);
  block->OnRelease.Add<&BuildingSpotBlockController::ReleasedBlock>(*this);
  block->OnTap.Add<&BuildingSpotBlockController::TappedBlock>(*this);
  block->OnDoorOpen.Add<&BuildingSpotBlockController::DoorOpened>(*this);
  block->OnDoorClose.Add<&BuildingSpotBlockController::DoorClosed>(*this);
  OnBlockAddedToSpot.Raise(*block);
  block->AddedToBuildingSpot(*m_BuildingSpot);
}

void BuildingSpotBlockController::RemovedFromSpot(Grids::IGriddable& piece) {
  auto* block = As<Block>(piece);
  if (!block) return;
  m_Blocks.Remove(*block);
  // These have to match the connections made in AddedToSpot one by one, or a block that has left
  // would still call this controller.
  block->OnGrab.Remove<&BuildingSpotBlockController::GrabbedBlock>(*this);
  block->OnBounce.Remove<&BuildingSpotBlockController::GrabbedBlock>(*this);
  block->OnRelease.Remove<&BuildingSpotBlockController::ReleasedBlock>(*this);
  block->OnTap.Remove<&BuildingSpotBlockController::TappedBlock>(*this);
  block->OnDoorOpen.Remove<&BuildingSpotBlockController::DoorOpened>(*this);
  block->OnDoorClose.Remove<&BuildingSpotBlockController::DoorClosed>(*this);
  OnBlockRemovedFromSpot.Raise(*block);
  block->RemovedFromBuildingSpot(*m_BuildingSpot);
}

void BuildingSpotBlockController::RootAdded(Grids::IGriddable& piece) {
  if (auto* block = As<Block>(piece)) m_BlockSoundPlayer->PlayAddSound(*block);
}

void BuildingSpotBlockController::UpdateElements() {
  m_Blocks.ForEach([&](Block& block) { UpdateBlockDrag(block); });
}

void BuildingSpotBlockController::UpdateBlockDrag(Block& block) {
  if (!block.GetGrabbable()->IsGrabbed()) return;
  m_Dragger->ApplyDragger(&block);
  // The grid of a carried pile for a rider: on the spot's it may lie right at the edge of a cell.
  const Grids::GridController* grid = block.GetGriddable().GetGridController();
  // Compares the cell under the dragged block with the one its grid has it in. A block kept in
  // cell (3, 1) stays while its position is still within (3, 1), and is pulled out when the drag
  // brings it to (4, 1). Without a grid there is no cell to leave.
  if (!grid || grid->GridCoordinate(block) == grid->GetOrigin(block)) return;
  m_BuildingSpot->PullOutOfSpot(block);
  m_BlockSoundPlayer->PlayRemoveSound(block);
}

}  // namespace Quendle::Blocks

ENGINE_CLASS(Quendle::Blocks::BuildingSpotBlockController)
