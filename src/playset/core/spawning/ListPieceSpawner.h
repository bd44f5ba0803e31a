#pragma once

#include "playset/core/inventory/PieceSKUList.h"
#include "playset/core/pieces/IPiece.h"

namespace KippoPlayset::Pieces {

// Gets pieces of the kinds in a list from the PieceManager. The list is that of its own object, unless the
// scene names one. A kind that is used up gives way to those after it; null when all are.
class ListPieceSpawner final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  PieceSKUList* GetSKUList() const { return m_SKUList.Get(); }
  void SetSKUList(PieceSKUList* list) { m_SKUList = list; }

  IPiece* SpawnNextPiece() { return HasList() ? FindValidPiece(*m_SKUList, m_SKUList->GetNext()) : nullptr; }
  IPiece* SpawnRandomPiece() {
    return HasList() ? FindValidPiece(*m_SKUList, m_SKUList->GetRandom()) : nullptr;
  }

 private:
  // Warns when there is none.
  bool HasList() const;
  static IPiece* FindValidPiece(PieceSKUList& list, std::string sku);

  Engine::OnSelf<PieceSKUList> m_SKUList{this};
};

}  // namespace KippoPlayset::Pieces
