/*
 * Chooses between two list spawners by a countdown. Spawn tries the special one when the countdown
 * has run out, and falls back to the regular one if that gives nothing. Regular pieces lower the
 * countdown, and a special piece sets it back to the rarity.
 */
#include "playset/core/spawning/PieceSpawnerLists.h"

#include "engine/core/Fields.h"

using namespace Engine;

template <>
struct Engine::EnumNames<KippoPlayset::Pieces::PieceSpawnerLists::Modes> {
  using Kind = KippoPlayset::Pieces::PieceSpawnerLists::Modes;
  static constexpr std::pair<std::string_view, Kind> Values[] = {{"Cycle", Kind::Cycle},
                                                                 {"Random", Kind::Random}};
};

namespace KippoPlayset::Pieces {

void PieceSpawnerLists::Declare(ClassBuilder& c) {
  c.Field("Mode", &PieceSpawnerLists::m_Mode);
  c.Field("RegularSpawner", &PieceSpawnerLists::m_RegularSpawner);
  c.Field("SpecialSpawner", &PieceSpawnerLists::m_SpecialSpawner);
  c.Field("SpecialRarity", &PieceSpawnerLists::m_SpecialRarity);
}

IPiece* PieceSpawnerLists::Spawn() {
  // With a rarity of 3, three regular pieces take the count from 3 to 0 and the fourth is special.
  // With 0, a special piece is due on each call. The test is <= because the count goes on below
  // zero while the special list has nothing.
  if (IPiece* special = m_SpawnsUntilSpecial <= 0 ? Draw(m_SpecialSpawner.Get()) : nullptr) {
    ResetSpawnCount();
    return special;
  }
  IPiece* regular = Draw(m_RegularSpawner.Get());
  // A failed draw does not count towards the next special piece.
  if (regular) --m_SpawnsUntilSpecial;
  return regular;
}

IPiece* PieceSpawnerLists::Draw(ListPieceSpawner* spawner) const {
  if (!spawner) return nullptr;
  return m_Mode == Modes::Random ? spawner->SpawnRandomPiece() : spawner->SpawnNextPiece();
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::PieceSpawnerLists)
