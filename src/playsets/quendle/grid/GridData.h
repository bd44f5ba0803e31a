#pragma once

#include <unordered_map>
#include <vector>

#include "engine/core/Fields.h"
#include "playsets/quendle/grid/Coordinate.h"

namespace Quendle::Grids {

class IGriddable;

// A hash map from cells to values that keeps the order of insertion. Cells without an entry read as false or
// none.
template <class T>
class GridData {
 public:
  const std::vector<Coordinate>& GetKeys() const { return m_Keys; }

  T GetValueAt(Coordinate cell) const {
    const auto entry = m_Cells.find(cell);
    return entry == m_Cells.end() ? T() : entry->second;
  }
  void SetValueAt(Coordinate cell, T value) {
    if (m_Cells.insert_or_assign(cell, value).second) m_Keys.push_back(cell);
  }
  // A rectangle, from its lowest cell on the left.
  void Fill(Coordinate corner, Coordinate size, T value) {
    for (int y = 0; y < size.Y; ++y)
      for (int x = 0; x < size.X; ++x) SetValueAt(corner + Coordinate{x, y}, value);
  }
  // False when there was no entry.
  bool RemoveValueAt(Coordinate cell) { return m_Cells.erase(cell) && std::erase(m_Keys, cell); }

 private:
  std::vector<Coordinate> m_Keys;
  std::unordered_map<Coordinate, T> m_Cells;
};

// In files, a list of the cells that are true: [x, y], or [x, y, width, height] for a rectangle of them.
using GridDataBool = GridData<bool>;
using GridDataIGriddable = GridData<Engine::Ref<IGriddable>>;

// What a piece needs of a grid.
struct BlockData {
  static void Declare(Engine::ClassBuilder& c);

  // None of these may land on an unavailable cell.
  GridDataBool CellsRequiringAvailability;
  // One of these must land right above a supporting cell.
  GridDataBool CellsRequiringSupport;
};

// What a piece brings to a grid; and for a grid, what all of its pieces have brought.
struct BuildingData {
  static void Declare(Engine::ClassBuilder& c);

  GridDataBool UnavailableCells;
  GridDataBool SupportingCells;
  // Not in files.
  GridDataIGriddable OccupiedCells;
};

}  // namespace Quendle::Grids

template <>
struct Engine::FieldKind<Quendle::Grids::Coordinate> : PlainFieldKind<Quendle::Grids::Coordinate> {
  static void Read(const Json& json, Quendle::Grids::Coordinate& value, FieldReader& reader);
};
template <>
struct Engine::FieldKind<Quendle::Grids::GridDataBool> : PlainFieldKind<Quendle::Grids::GridDataBool> {
  static void Read(const Json& json, Quendle::Grids::GridDataBool& value, FieldReader& reader);
};
