/*
 * Keeps the pieces of one grid, and one merged map of the cells that they claim, support and
 * occupy. Fits and Supports test a piece against that map without changing it; Add writes the
 * piece's own cells into it and Remove erases them. Both find the cells from where the grid model
 * is at that moment, so it must not move within the grid between the two calls. GetConnected
 * follows the supporting cells upwards to find what rests on a piece.
 */
#include "playsets/quendle/grid/GridController.h"

using namespace Engine;

namespace Quendle::Grids {

namespace {

// Not const even for a const piece, because the model fills in its maps when they are first asked
// for.
GridModel& ModelOf(const IGriddable& piece) { return piece.GetGriddable().GetGridModel(); }

}  // namespace

void GridController::Declare(ClassBuilder& c) { c.Field("BuildingData", &GridController::m_BuildingData); }

const GridController::Pieces& GridController::GetGriddables() {
  // Drops pieces that have gone without Remove. The caller gets the list itself, so it needs a
  // copy if it adds or removes pieces while looping.
  std::erase(m_Griddables, nullptr);
  return m_Griddables;
}

// A piece's cells are counted from this one. Rounded one by one, they could drift apart between two cells.
Coordinate GridController::GetOrigin(const IGriddable& piece, Vector2 offset) const {
  // With the grid at the scene's origin, unturned and unscaled, a model at (0.8, 0.3) gives 2.22
  // and 0.83, so cell (2, 1).
  return GridCoordinate(ModelOf(piece).GetPosition() + offset);
}

bool GridController::Supports(const IGriddable& piece, Vector2 offset) const {
  const Coordinate origin = GetOrigin(piece, offset);
  const GridDataBool& needs = ModelOf(piece).GetBlockData().CellsRequiringSupport;
  // One supported cell is enough, so a piece may overhang; with no cells to test, the answer is
  // false.
  return std::ranges::any_of(needs.GetKeys(), [&](Coordinate cell) {
    return needs.GetValueAt(cell) && IsCoordinateSupported(origin + cell);
  });
}

bool GridController::Fits(const IGriddable& piece, Coordinate origin) const {
  const GridDataBool& needs = ModelOf(piece).GetBlockData().CellsRequiringAvailability;
  // A piece still in this grid finds its own cells unavailable, so it must be removed before it is
  // tested.
  return std::ranges::none_of(needs.GetKeys(), [&](Coordinate cell) {
    return needs.GetValueAt(cell) && m_BuildingData.UnavailableCells.GetValueAt(origin + cell);
  });
}

GridController::Pieces GridController::GetConnected(const IGriddable& piece) const {
  Pieces connected;
  CollectConnected(piece, connected);
  // Shapes that hook into each other lead back to it.
  std::erase(connected, &piece);
  return connected;
}

void GridController::CollectConnected(const IGriddable& piece, Pieces& connected) const {
  const Coordinate above = GetOrigin(piece) + Coordinate{0, 1};
  for (Coordinate cell : ModelOf(piece).GetBuildingData().SupportingCells.GetKeys()) {
    // A piece of size [3, 2] at origin (4, 0) supports from its row 1, so riders are sought in
    // cells (4, 2) to (6, 2).
    IGriddable* rider = GriddableAt(above + cell);
    // A rider over several cells is met more than once. Skipping those already listed also ends
    // the recursion when pieces rest on each other in a circle.
    if (!rider || rider == &piece || std::find(connected.begin(), connected.end(), rider) != connected.end())
      continue;
    connected.push_back(rider);
    CollectConnected(*rider, connected);
  }
}

void GridController::Add(IGriddable& piece, bool notify) {
  // This removal raises the grid's events even when `notify` is false.
  if (GridController* holder = piece.GetGriddable().GetGridController()) holder->Remove(piece);
  if (notify) OnGriddableWillBeAdded.Raise(piece);
  const Coordinate origin = GetOrigin(piece);
  const BuildingData& own = ModelOf(piece).GetBuildingData();
  for (auto map : {&BuildingData::UnavailableCells, &BuildingData::SupportingCells})
    for (Coordinate cell : (own.*map).GetKeys())
      (m_BuildingData.*map).SetValueAt(origin + cell, (own.*map).GetValueAt(cell));
  // Apart from the other maps, since each cell raises an event. Listeners to it run before the
  // piece is in the list and knows its grid.
  for (Coordinate cell : own.OccupiedCells.GetKeys()) {
    m_BuildingData.OccupiedCells.SetValueAt(origin + cell, own.OccupiedCells.GetValueAt(cell));
    OnCoordinateFilled.Raise(origin + cell);
  }
  m_Griddables.push_back(&piece);
  piece.GetGriddable().SetGrid(*this);
  if (notify) OnGriddableAdded.Raise(piece);
}

void GridController::Remove(IGriddable& piece, bool notify) {
  if (notify) OnGriddableWillBeRemoved.Raise(piece);
  // Must give the same origin as in Add, or the wrong cells are cleared.
  const Coordinate origin = GetOrigin(piece);
  const BuildingData& own = ModelOf(piece).GetBuildingData();
  for (auto map : {&BuildingData::UnavailableCells, &BuildingData::SupportingCells})
    for (Coordinate cell : (own.*map).GetKeys()) (m_BuildingData.*map).RemoveValueAt(origin + cell);
  for (Coordinate cell : own.OccupiedCells.GetKeys()) {
    if (!m_BuildingData.OccupiedCells.RemoveValueAt(origin + cell))
      Log::Warning(this, "Could not remove value at {0}!", (origin + cell).ToString());
    OnCoordinateEmptied.Raise(origin + cell);
  }
  std::erase(m_Griddables, &piece);
  // Before the last event, whose listeners thus find the piece without a grid.
  piece.GetGriddable().RemoveFromGrid();
  if (notify) OnGriddableRemoved.Raise(piece);
}

}  // namespace Quendle::Grids

ENGINE_CLASS(Quendle::Grids::GridController)
