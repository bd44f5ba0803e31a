/*
 * Names the fields of the cell maps and reads cells from JSON. A Coordinate is one pair of
 * numbers, while a GridDataBool is a list of areas that are filled in one after another.
 */
#include "playsets/quendle/grid/GridData.h"

using namespace Engine;
using namespace Quendle::Grids;

void BlockData::Declare(ClassBuilder& c) {
  c.Field("CellsRequiringAvailability", &BlockData::CellsRequiringAvailability);
  c.Field("CellsRequiringSupport", &BlockData::CellsRequiringSupport);
}

void BuildingData::Declare(ClassBuilder& c) {
  c.Field("UnavailableCells", &BuildingData::UnavailableCells);
  c.Field("SupportingCells", &BuildingData::SupportingCells);
}

void FieldKind<Coordinate>::Read(const Json& json, Coordinate& value, FieldReader& reader) {
  std::vector<int> numbers;
  FieldKind<std::vector<int>>::Read(json, numbers, reader);
  if (numbers.size() != 2) return reader.Fail("two whole numbers expected");
  value = {numbers[0], numbers[1]};
}

void FieldKind<GridDataBool>::Read(const Json& json, GridDataBool& value, FieldReader& reader) {
  std::vector<std::vector<int>> areas;
  FieldKind<decltype(areas)>::Read(json, areas, reader);
  // What the file names replaces the earlier cells instead of adding to them.
  value = {};
  for (std::vector<int>& area : areas) {
    if (area.size() != 2 && area.size() != 4) return reader.Fail("[x, y] or [x, y, width, height] expected");
    // A missing width and height become 1: [1, 1] turns into [1, 1, 1, 1], a single cell, while
    // [0, 0, 3, 2] stays and fills six.
    area.resize(4, 1);
    value.Fill({area[0], area[1]}, {area[2], area[3]}, true);
  }
}
