/*
 * Looks up the rule for the source's SKU, and gets its one output straight from the PieceManager
 * or draws one of several through a ListPieceSpawner.
 */
#include "playset/core/spawning/MapPieceSpawner.h"

#include "engine/core/Fields.h"
#include "playset/core/inventory/PieceManager.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void MapPieceSpawner::Declare(ClassBuilder& c) {
  c.Field("Map", &MapPieceSpawner::m_Map);
  c.Field("Spawner", &MapPieceSpawner::m_Spawner);
}

IPiece* MapPieceSpawner::Spawn(const IPiece& source) {
  PieceSKUMapping* mapping = GetMapping(&source);
  if (!mapping) return nullptr;
  if (!mapping->HasMultipleOutput())
    return Ask<&PieceManager::GetPiece>(PieceManager::GetInstance(), mapping->GetOutputSKU());
  // One spawner serves all rules, so its list is replaced before each draw, even if the scene has
  // named the spawner and given it a list.
  if (!m_Spawner) m_Spawner = &GetSceneObject().AddComponent<ListPieceSpawner>();
  m_Spawner->SetSKUList(mapping->GetOutputList());
  return m_Spawner->SpawnRandomPiece();
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::MapPieceSpawner)
