#pragma once

#include <vector>

#include "playsets/quendle/grid/Grid.h"
#include "playsets/quendle/grid/Griddable.h"

namespace Quendle::Grids {

// A grid that holds pieces, with cell (0, 0) at its own object. The building spot has one, and so has each
// carried pile. A piece may stand where it fits and is supported.
//
// All questions are about a piece where its grid model is now, shifted by an offset in scene units, and look
// at that piece's cells only. To move a piece: remove it, move its grid model, add it again.
class GridController final : public Engine::Component {
 public:
  using Pieces = std::vector<Engine::Ref<IGriddable>>;

  static void Declare(Engine::ClassBuilder& c);

  // Only with `notify`.
  Engine::Event<IGriddable&> OnGriddableWillBeAdded, OnGriddableAdded, OnGriddableWillBeRemoved,
      OnGriddableRemoved;
  // For each cell that the piece occupies.
  Engine::Event<Coordinate> OnCoordinateFilled, OnCoordinateEmptied;

  // In the order of adding.
  const Pieces& GetGriddables();

  // The cell at a place of the scene, or under a piece's drag model; and the way back.
  Coordinate GridCoordinate(Engine::Vector2 position) const {
    return Grid::GetCoordinate(position, GetTransform());
  }
  Coordinate GridCoordinate(const IGriddable& piece) const {
    return GridCoordinate(piece.GetGriddable().GetDragModel().GetPosition());
  }
  Engine::Vector2 GridPosition(Coordinate cell) const {
    return Grid::CellWorldPosition(cell, GetTransform());
  }
  Engine::Vector2 GridPosition(const IGriddable& piece) const { return GridPosition(GridCoordinate(piece)); }
  // The cell under a piece's grid model, and under any cell of the piece's own grid.
  Coordinate GetOrigin(const IGriddable& piece, Engine::Vector2 offset = {}) const;
  Coordinate GriddableToLocalCoordinate(const IGriddable& piece, Coordinate cell,
                                        Engine::Vector2 offset = {}) const {
    return GetOrigin(piece, offset) + cell;
  }

  IGriddable* GriddableAt(Coordinate cell) const {
    return m_BuildingData.OccupiedCells.GetValueAt(cell).Get();
  }
  IGriddable* GriddableAt(Engine::Vector2 position) const { return GriddableAt(GridCoordinate(position)); }
  bool IsCoordinateEmpty(Coordinate cell) const { return !GriddableAt(cell); }
  // No piece has claimed it, whether it occupies it or not.
  bool IsCoordinateAvailable(Coordinate cell) const {
    return !m_BuildingData.UnavailableCells.GetValueAt(cell);
  }
  // Makes it ground, on which pieces can stand.
  void MarkSupportive(Coordinate cell) { m_BuildingData.SupportingCells.SetValueAt(cell, true); }
  // The cell below it is a supporting one.
  bool IsCoordinateSupported(Coordinate cell) const {
    return m_BuildingData.SupportingCells.GetValueAt(cell + Coordinate{0, -1});
  }

  bool Supports(const IGriddable& piece, Engine::Vector2 offset = {}) const;
  bool Fits(const IGriddable& piece, Engine::Vector2 offset = {}) const {
    return Fits(piece, GetOrigin(piece, offset));
  }
  // As if the piece stood on that cell.
  bool Fits(const IGriddable& piece, Coordinate cell) const;
  // All that rests on the piece, directly or on top of others: what comes along when it is lifted.
  Pieces GetConnected(const IGriddable& piece) const;

  // Takes it out of the grid that holds it first, also out of this one. It does not ask whether it fits.
  void Add(IGriddable& piece, bool notify = true);
  // Clears the piece's cells, also those that another piece had set.
  void Remove(IGriddable& piece, bool notify = true);

 private:
  void CollectConnected(const IGriddable& piece, Pieces& connected) const;

  // A file may give it supporting cells: the ground.
  BuildingData m_BuildingData;
  Pieces m_Griddables;
};

}  // namespace Quendle::Grids
