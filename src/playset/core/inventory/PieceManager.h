#pragma once

#include <string_view>

#include "engine/scene/Singleton.h"
#include "playset/collections/RefSet.h"
#include "playset/core/inventory/PieceInventory.h"

namespace KippoPlayset::Pieces {

// The scene's singleton that hands out pieces by their kind and takes them back. Pieces are pooled, never
// destroyed. Its inventory is the first on its object or below; without one it has nothing.
class PieceManager final : public Engine::SceneSingleton<PieceManager> {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The piece is back in its pool.
  Engine::Event<IPiece&> OnStashed;

  // Null for an unknown kind, and when its supply is used up. The piece is the caller's alone, and stays
  // inactive until the caller attaches it to a socket.
  IPiece* GetPiece(std::string_view sku);
  // Takes the piece out of play; what stands on it is re-homed. False for null, for a piece that is stashed
  // already, and, with a warning, for a kind that the inventory lacks.
  bool StashPiece(IPiece* piece);
  // How many more can be handed out.
  int GetInventorySupply(std::string_view sku) const { return m_Inventory ? m_Inventory->GetSupply(sku) : 0; }

  PieceInventory* GetInventory() const { return m_Inventory.Get(); }
  // Handed out, and not stashed since.
  bool IsActivePiece(const IPiece& piece) const { return m_ActivePieces.Contains(piece); }

 private:
  Engine::InChildren<PieceInventory> m_Inventory{this};
  Utils::Collections::RefSet<IPiece> m_ActivePieces;
};

}  // namespace KippoPlayset::Pieces
