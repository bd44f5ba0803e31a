#pragma once

#include <map>
#include <string_view>

#include "playset/core/inventory/PiecePool.h"

namespace KippoPlayset::Pieces {

// The supply of the kinds of piece below its object, usually one: how many of them, all together, may still
// be handed out. With a supply of 1 the very piece is handed out, else copies of it are.
class PieceInventoryEntry final : public Engine::Component {
 public:
  using Pools = std::map<std::string, Engine::Ref<PiecePool>, std::less<>>;

  static void Declare(Engine::ClassBuilder& c);

  // With the new supply.
  Engine::Event<int> OnSupplyUpdate;

  int GetSupply() const { return m_Supply; }
  // The supply with which it began.
  int GetStock() const { return m_HasPools ? m_Stock : m_Supply; }
  // Lazy: one for each kind.
  const Pools& GetPools();

  IPiece* GetPiece(std::string_view sku);
  bool StashPiece(IPiece& piece);

 private:
  void SetSupply(int supply);
  PiecePool& CreatePool(IPiece& piece);
  // Warns when there is none.
  PiecePool* FindPool(std::string_view sku);

  int m_Supply = 1;
  int m_Stock = 0;
  Pools m_Pools;
  bool m_HasPools = false;
};

}  // namespace KippoPlayset::Pieces
