/*
 * Keeps a symmetric matrix of layer pairs as bits and reads it from files. Contains and Set both
 * find their bit through Cell, so the order of the two layers does not matter.
 */
#include "engine/physics/LayerCollisions.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {
namespace {

// Each pair is kept once, in the row of its lower layer.
struct Cell {
  // Layers 5 and 2 give row 2 and bit 5, as do 2 and 5.
  Cell(int a, int b) {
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
  Cell cell(a, b);
  return m_Rows[cell.Row] & cell.Bit;
}

void LayerCollisions::Set(int a, int b, bool doCollide) {
  Cell cell(a, b);
  if (doCollide)
    m_Rows[cell.Row] |= cell.Bit;
  else
    m_Rows[cell.Row] &= ~cell.Bit;
}

void FieldKind<LayerCollisions>::Read(const Json& json, LayerCollisions& value, FieldReader& reader) {
  // The old value is replaced before anything is checked, so after a failure it holds just the
  // pairs read until then.
  value = json == Json("All") ? LayerCollisions::All() : LayerCollisions::None();
  if (json == Json("All")) return;
  if (!json.IsArray()) return reader.Fail("All, or a list of pairs of object layers expected");
  for (const Json& pair : json.Elements()) {
    if (!pair.IsArray() || pair.Size() != 2)
      return reader.Fail("pairs of object layers expected: [Road, Wheel]");
    LayerMask sides[2];
    for (size_t i = 0; i < 2; ++i) FieldKind<LayerMask>::Read(pair[i], sides[i], reader);
    // Every layer of one side is paired with every layer of the other: [Prop, [Road, Prop]] sets
    // Prop with Road and Prop with itself.
    for (int a = 0; a < 32; ++a)
      for (int b = 0; b < 32; ++b)
        if (sides[0].Value >> a & sides[1].Value >> b & 1) value.Set(a, b, true);
  }
}

}  // namespace Engine
