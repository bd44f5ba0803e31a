#pragma once

#include "playsets/quendle/grid/Griddable.h"

namespace Quendle {
class BuildingSpot;
}

namespace Quendle::Grids {

// Moves the blocks below it onto the building spot, each to its nearest cell: the town that is there at the
// start. It does not ask whether they fit. Its citizens are only announced, for their manager to place.
class GridFiller final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<IGriddable&> OnGriddableSpawned;

  // The blocks first, so that the citizens find them standing.
  void FillGrid();

 private:
  void SpawnGriddable(IGriddable& piece);

  Engine::InParents<BuildingSpot> m_BuildingSpot{this};
};

}  // namespace Quendle::Grids
