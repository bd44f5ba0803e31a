#include "engine/physics/LayerCollisions.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {
namespace {

// Each pair is kept once, in the row of its lower layer.
struct Place {
  Place(int a, int b) {
    auto [lower, higher] = std::minmax(a, b);
    if (lower < 0 || higher > 31) throw std::out_of_range("There are only the object layers 0 to 31.");
    Row = static_cast<size_t>(lower);
    Bit = uint32_t{1} << higher;
  }
  size_t Row;
  uint32_t Bit;
};

}  // namespace

LayerCollisions LayerCollisions::All() {
  LayerCollisions all;
  all.m_Rows.fill(UINT32_MAX);
  return all;
}

bool LayerCollisions::Contains(int a, int b) const {
  Place place(a, b);
  return m_Rows[place.Row] & place.Bit;
}

void LayerCollisions::Set(int a, int b, bool doCollide) {
  Place place(a, b);
  if (doCollide)
    m_Rows[place.Row] |= place.Bit;
  else
    m_Rows[place.Row] &= ~place.Bit;
}

void FieldKind<LayerCollisions>::Read(const Json& json, LayerCollisions& value, FieldReader& reader) {
  std::vector<int32_t> rows;
  FieldKind<std::vector<int32_t>>::Read(json, rows, reader);
  if (rows.size() != value.m_Rows.size()) return reader.Fail("a list of 32 whole numbers expected");
  std::ranges::copy(rows, value.m_Rows.begin());
}

}  // namespace Engine
