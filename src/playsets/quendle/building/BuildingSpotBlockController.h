#pragma once

#include "playset/collections/RefSet.h"
#include "playset/core/grabbing/Dragger.h"
#include "playsets/quendle/blocks/BlockSoundPlayer.h"
#include "playsets/quendle/building/BuildingSpot.h"

namespace Quendle::Blocks {

// Looks after the blocks on the building spot: it gives them their sounds, bounces the pile on one that is
// touched, and pulls one out that is dragged into another cell. Blocks that ride on a lifted one stay in its
// care, so a second finger can pull them off the pile.
class BuildingSpotBlockController final : public Engine::Component,
                                          public virtual IBuildingSpotElementHandler {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<Block&> OnBlockAddedToSpot, OnBlockRemovedFromSpot;

  void UpdateElements() override;
  void OnEnable() override;

 private:
  void AddedToSpot(Grids::IGriddable& piece);
  void RemovedFromSpot(Grids::IGriddable& piece);
  void RootAdded(Grids::IGriddable& piece);
  void UpdateBlockDrag(Block& block);
  void GrabbedBlock(Block& block) { m_BuildingSpot->GrabbedGriddable(block); }
  // Or the next small drag would go on from where this one has ended.
  void ReleasedBlock(Block& block) { block.GetGriddable().PutDragModelOnGridModel(); }
  void TappedBlock(Block& block) { m_BlockSoundPlayer->PlayTapSound(block); }
  void DoorOpened(Block& block) { m_BlockSoundPlayer->PlayDoorOpenSound(block); }
  void DoorClosed(Block& block) { m_BlockSoundPlayer->PlayDoorCloseSound(block); }

  Engine::OnSelf<BuildingSpot> m_BuildingSpot{this};
  Engine::Ref<KippoPlayset::Core::Dragger> m_Dragger;
  Engine::Ref<BlockSoundPlayer> m_BlockSoundPlayer;
  KippoPlayset::Utils::Collections::RefSet<Block> m_Blocks;
};

}  // namespace Quendle::Blocks
