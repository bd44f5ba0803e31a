/*
 * Passes requests on to the inventory and keeps the set of pieces in play. GetPiece adds what it
 * hands out; StashPiece removes the piece, and OnStashed follows only once the inventory has taken
 * it.
 */
#include "playset/core/inventory/PieceManager.h"

#include "engine/core/Fields.h"

namespace KippoPlayset::Pieces {

void PieceManager::Declare(Engine::ClassBuilder& c) { c.Field("Inventory", &PieceManager::m_Inventory); }

IPiece* PieceManager::GetPiece(std::string_view sku) {
  IPiece* piece = m_Inventory ? m_Inventory->GetPiece(sku) : nullptr;
  if (piece) m_ActivePieces.Add(*piece);
  return piece;
}

bool PieceManager::StashPiece(IPiece* piece) {
  if (!piece || !m_Inventory) return false;
  // First, since a listener of the supply may take it out again.
  bool wasActive = IsActivePiece(*piece);
  m_ActivePieces.Remove(*piece);
  if (!m_Inventory->StashPiece(*piece)) {
    // The refused piece is still in play, if it was before.
    if (wasActive) m_ActivePieces.Add(*piece);
    return false;
  }
  OnStashed.Raise(*piece);
  return true;
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::PieceManager)
