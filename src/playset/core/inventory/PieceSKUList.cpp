/*
 * Walks through a list of SKUs by an index that wraps at both ends. The list comes from the field
 * or, if that is empty, from the children.
 */
#include "playset/core/inventory/PieceSKUList.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "playset/core/inventory/SerializedPieceSKU.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void PieceSKUList::Declare(ClassBuilder& c) {
  c.Field("RandomizeStartIndex", &PieceSKUList::m_RandomizeStartIndex);
  c.Field("SKUList", &PieceSKUList::m_SKUList);
}

void PieceSKUList::OnCreate() {
  if (m_RandomizeStartIndex) SetCurrentIndex(Random::Range(0, GetCount()));
}

const std::vector<std::string>& PieceSKUList::GetAll() {
  // While the children give nothing either, each call searches again.
  if (m_SKUList.empty())
    for (const auto* entry : GetComponentsInChildren<SerializedPieceSKU>())
      m_SKUList.push_back(entry->GetSKU());
  return m_SKUList;
}

bool PieceSKUList::Contains(std::string_view sku) { return std::ranges::count(GetAll(), sku) > 0; }

int PieceSKUList::WrappedIndex(int index) {
  int count = GetCount();
  // The second step is for negative indices, whose remainder is negative in C++: of 5 entries, -1
  // gives -1, then 4.
  return count == 0 ? 0 : (index % count + count) % count;
}

std::string PieceSKUList::GetSKUAt(int index) {
  return IsEmpty() ? "" : m_SKUList[static_cast<size_t>(WrappedIndex(index))];
}

std::string PieceSKUList::Advance(int step) {
  SetCurrentIndex(m_CurrentIndex + step);
  return GetSKUAt(m_CurrentIndex);
}

// The max keeps the bounds in order for short lists: up to two entries give 1 and 1.
std::string PieceSKUList::GetRandom() { return Advance(Random::Range(1, std::max(1, GetCount() - 1))); }

void PieceSKUList::Shuffle() {
  int count = GetCount();
  // It only swaps, so each SKU stays as often as before.
  for (std::string& sku : m_SKUList) sku.swap(m_SKUList[static_cast<size_t>(Random::Range(0, count))]);
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::PieceSKUList)
