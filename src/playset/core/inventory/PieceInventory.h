#pragma once

#include "playset/core/inventory/PieceInventoryEntry.h"

namespace KippoPlayset::Pieces {

// All kinds of piece of a scene: a catalog of the entries below its object, built once. Ask the PieceManager
// for pieces.
class PieceInventory final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Null for an unknown kind.
  PieceInventoryEntry* FindEntry(std::string_view sku);
  int GetSupply(std::string_view sku) { return Engine::Ask<&PieceInventoryEntry::GetSupply>(FindEntry(sku)); }
  IPiece* GetPiece(std::string_view sku) {
    return Engine::Ask<&PieceInventoryEntry::GetPiece>(FindEntry(sku), sku);
  }
  bool StashPiece(IPiece& piece);

  // It comes before the pieces below it, so they are pooled without ever having been active.
  void OnEnable() override { InitCatalog(); }

 private:
  void InitSingles();
  void InitCatalog();

  // Each piece below this object, which lies below the inventory's, gets an entry with a supply of 1.
  Engine::Ref<Engine::SceneObject> m_Singles;
  std::map<std::string, Engine::Ref<PieceInventoryEntry>, std::less<>> m_Catalog;
  bool m_HasCatalog = false;
};

}  // namespace KippoPlayset::Pieces
