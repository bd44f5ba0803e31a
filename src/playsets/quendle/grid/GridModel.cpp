/*
 * Supplies the cell maps of a piece, completing them from its size when either map getter is first
 * called. Maps that were read with cells in them stay as they are; the empty ones get rows of the
 * rectangle.
 */
#include "playsets/quendle/grid/GridModel.h"

#include "playsets/quendle/grid/Griddable.h"

using namespace Engine;

namespace Quendle::Grids {

void GridModel::Declare(ClassBuilder& c) {
  c.Field("Size", &GridModel::m_Size);
  c.Field("IsSupporting", &GridModel::m_IsSupporting);
  c.Field("BuildingData", &GridModel::m_BuildingData);
  c.Field("BlockData", &GridModel::m_BlockData);
}

const BuildingData& GridModel::GetBuildingData() {
  CompleteMaps();
  return m_BuildingData;
}

const BlockData& GridModel::GetBlockData() {
  CompleteMaps();
  return m_BlockData;
}

void GridModel::CompleteMaps() {
  // Sets the flag and tests its old value in one step, so the maps are completed once; a later
  // change of size would not reach them.
  if (std::exchange(m_IsComplete, true)) return;
  auto complete = [&](GridDataBool& map, int firstRow, int rows) {
    // A map that the file gives as an empty list also counts as not named.
    if (map.GetKeys().empty()) map.Fill({0, firstRow}, {m_Size.X, rows}, true);
  };
  complete(m_BlockData.CellsRequiringAvailability, 0, m_Size.Y);
  complete(m_BlockData.CellsRequiringSupport, 0, 1);
  complete(m_BuildingData.UnavailableCells, 0, m_Size.Y);
  // For size [3, 2] this is row 1, cells (0, 1) to (2, 1).
  if (m_IsSupporting) complete(m_BuildingData.SupportingCells, m_Size.Y - 1, 1);
  IGriddable* piece = GetComponentInParents<IGriddable>();
  // Last, because it copies the keys of the completed map, whether they came from the file or the
  // rectangle.
  for (Coordinate cell : m_BuildingData.UnavailableCells.GetKeys())
    m_BuildingData.OccupiedCells.SetValueAt(cell, piece);
}

}  // namespace Quendle::Grids

ENGINE_CLASS(Quendle::Grids::GridModel)
