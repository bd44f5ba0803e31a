/*
 * Gathers the pieces below it, inactive ones too, puts them at full size, adds the blocks to the
 * spot's grid and announces each piece through OnGriddableSpawned.
 */
#include "playsets/quendle/building/GridFiller.h"

#include "playsets/quendle/blocks/Block.h"
#include "playsets/quendle/building/BuildingSpot.h"

using namespace Engine;

namespace Quendle::Grids {

void GridFiller::Declare(ClassBuilder& c) { c.Field("BuildingSpot", &GridFiller::m_BuildingSpot); }

void GridFiller::FillGrid() {
  if (!m_BuildingSpot) return;
  std::vector<IGriddable*> pieces = GetComponentsInChildren<IGriddable>(WithInactive);
  // Stable, so that within the blocks, and within the others, the order in which they were found
  // is kept.
  std::stable_partition(pieces.begin(), pieces.end(),
                        [](IGriddable* piece) { return As<Block>(piece) != nullptr; });
  for (IGriddable* piece : pieces) SpawnGriddable(*piece);
}

void GridFiller::SpawnGriddable(IGriddable& piece) {
  Components::Scalable* scalable = piece.GetViewController().GetScalable();
  // Target and scale together, or the piece would still be moving towards its size.
  scalable->SetTarget({1, 1});
  scalable->SetScale(1);
  // A resident would take the cells of its house, and leave them empty when it moves in.
  if (As<Block>(piece)) m_BuildingSpot->AddToGrid(piece);
  OnGriddableSpawned.Raise(piece);
}

}  // namespace Quendle::Grids

ENGINE_CLASS(Quendle::Grids::GridFiller)
