#pragma once

#include "playset/core/spawning/ListPieceSpawner.h"

namespace KippoPlayset::Pieces {

// What the PieceSpawners on its object and below draw from: an everyday list, and now and then a special one.
class PieceSpawnerLists final : public Engine::Component {
 public:
  enum class Modes { Cycle, Random };

  static void Declare(Engine::ClassBuilder& c);
  // When the special list is due and has nothing, it stays due. Null when no list has a piece.
  IPiece* Spawn();
  // The next special piece is as far away as after the last one.
  void ResetSpawnCount() { m_SpawnsUntilSpecial = m_SpecialRarity; }

  void OnCreate() override { ResetSpawnCount(); }

 private:
  IPiece* Draw(ListPieceSpawner* spawner) const;

  Modes m_Mode = Modes::Cycle;
  Engine::Ref<ListPieceSpawner> m_RegularSpawner, m_SpecialSpawner;
  // So many regular pieces come between two special ones.
  int m_SpecialRarity = 0;
  int m_SpawnsUntilSpecial = 0;
};

}  // namespace KippoPlayset::Pieces
