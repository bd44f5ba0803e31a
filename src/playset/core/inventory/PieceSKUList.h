#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace KippoPlayset::Pieces {

// Kinds of piece in an order, with a cursor that wraps round. An empty list answers the empty SKU.
//
//   KippoPlayset.Pieces.PieceSKUList: {SKUList: [Apple, Pear]}
//
// Where the file lists none, its entries are the SerializedPieceSKUs on its object and below.
class PieceSKUList final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  const std::vector<std::string>& GetAll();
  int GetCount() { return static_cast<int>(GetAll().size()); }
  bool IsEmpty() { return GetAll().empty(); }
  bool Contains(std::string_view sku);
  // -1 is the last entry.
  std::string GetSKUAt(int index);
  int GetCurrentIndex() { return WrappedIndex(m_CurrentIndex); }
  void SetCurrentIndex(int index) { m_CurrentIndex = WrappedIndex(index); }

  // Both move the cursor. A new list begins with its first entry, unless RandomizeStartIndex is set.
  std::string GetNext() { return Advance(1); }
  // Never the last answer again, and in a list of three or more not the entry before it either.
  std::string GetRandom();
  void Shuffle();

  void OnCreate() override;

 private:
  int WrappedIndex(int index);
  std::string Advance(int step);

  bool m_RandomizeStartIndex = false;
  std::vector<std::string> m_SKUList;
  int m_CurrentIndex = -1;
};

}  // namespace KippoPlayset::Pieces
