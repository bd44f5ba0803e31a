#pragma once

#include "playsets/quendle/Basics.h"
#include "playsets/quendle/grid/GridData.h"

namespace Quendle::Grids {

// Marks where a piece stands on a grid, and has the piece's cells, counted from its own object.
//
//   Quendle.Grids.GridModel: {Size: [3, 2]}
//
// is a rectangle that needs support below its bottom row and gives it with its top row. Maps that the file
// names take the place of the rectangle's: `BuildingData: {SupportingCells: [[1, 1]]}` is a pointed roof. The
// piece occupies the cells that it makes unavailable.
class GridModel final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Vector2 GetPosition() const { return m_Moveable->GetPosition(); }
  // Take the piece out of its grid first.
  void SetPosition(Engine::Vector2 position) { m_Moveable->SetPosition(position); }

  Coordinate GetSize() const { return m_Size; }
  const BuildingData& GetBuildingData();
  const BlockData& GetBlockData();

 private:
  // Lazy.
  void CompleteMaps();

  Coordinate m_Size;
  // Without it nothing can rest on the rectangle.
  bool m_IsSupporting = true;
  BuildingData m_BuildingData;
  BlockData m_BlockData;
  Engine::OnSelf<Moveable> m_Moveable{this};
  bool m_IsComplete = false;
};

}  // namespace Quendle::Grids
