#pragma once

#include "playset/core/inventory/PieceSKUMap.h"
#include "playset/core/spawning/ListPieceSpawner.h"

namespace KippoPlayset::Pieces {

// Gets the piece that a PieceSKUMap on its object or below makes of another.
class MapPieceSpawner final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  bool IsMapped(const IPiece* source) const { return GetMapping(source) != nullptr; }
  // Null for a kind without a rule, and when the supply is used up. The source is left alone.
  IPiece* Spawn(const IPiece& source);

 private:
  PieceSKUMapping* GetMapping(const IPiece* source) const {
    return source && m_Map ? m_Map->GetMapping(source->GetSKU()) : nullptr;
  }

  Engine::InChildren<PieceSKUMap> m_Map{this};
  // Lazy: for rules with several outputs.
  Engine::Ref<ListPieceSpawner> m_Spawner;
};

}  // namespace KippoPlayset::Pieces
