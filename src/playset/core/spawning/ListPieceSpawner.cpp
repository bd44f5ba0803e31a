/*
 * Draws a piece from a list of kinds, moving on to the next kind while the PieceManager has none
 * to give.
 */
#include "playset/core/spawning/ListPieceSpawner.h"

#include "engine/core/Fields.h"
#include "playset/core/inventory/PieceManager.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void ListPieceSpawner::Declare(ClassBuilder& c) { c.Field("SKUList", &ListPieceSpawner::m_SKUList); }

bool ListPieceSpawner::HasList() const {
  if (!m_SKUList) Log::Warning(this, "No PieceSKUList provided for PieceSpawner {0}", GetName());
  return static_cast<bool>(m_SKUList);
}

IPiece* ListPieceSpawner::FindValidPiece(PieceSKUList& list, std::string sku) {
  // The first try uses the given sku, later ones GetNext. With a GetCount of 3 there are at most
  // three tries, and the third result is returned even if null; an empty list still gets one try.
  for (int attempts = 1;; ++attempts, sku = list.GetNext())
    if (IPiece* piece = Ask<&PieceManager::GetPiece>(PieceManager::GetInstance(), sku);
        piece || attempts >= list.GetCount())
      return piece;
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::ListPieceSpawner)
