#pragma once

#include "playset/collections/RefSet.h"
#include "playsets/quendle/blocks/Block.h"
#include "playsets/quendle/building/GriddableStack.h"

namespace Quendle::Blocks {

// Looks after the blocks of one pile: it tells them that they are in the air, and keeps their views on their
// cells.
class StackedBlockController final : public Engine::Component, public virtual Grids::IStackedElementHandler {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void UpdateElements() override;
  void OnEnable() override;

 private:
  void GriddableAdded(Grids::IGriddable& piece);
  void GriddableRemoved(Grids::IGriddable& piece);
  void RemoveBlock(Block& block);

  Engine::InParents<Grids::GriddableStack> m_GriddableStack{this};
  KippoPlayset::Utils::Collections::RefSet<Block> m_Blocks;
};

}  // namespace Quendle::Blocks
