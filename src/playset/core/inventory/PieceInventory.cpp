/*
 * Finds the entry that is in charge of a SKU. The first question or OnEnable, whichever comes
 * first, wraps the single pieces in entries and then maps each SKU of each entry's pools. Later
 * calls only look into that map.
 */
#include "playset/core/inventory/PieceInventory.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void PieceInventory::Declare(ClassBuilder& c) { c.Field("Singles", &PieceInventory::m_Singles); }

void PieceInventory::InitSingles() {
  if (!m_Singles) return;
  for (IPiece* piece : m_Singles->GetComponentsInChildren<IPiece>()) {
    SceneObject& object = piece->GetMoveable()->GetSceneObject();
    SceneObject& entry = SceneObject::Create(object.GetName(), object.GetParent());
    entry.AddComponent<PieceInventoryEntry>();
    // The piece moves below its new entry, where the entry's own search for pieces finds it.
    object.SetParent(&entry, SceneObject::Keep::Local);
  }
}

void PieceInventory::InitCatalog() {
  if (std::exchange(m_HasCatalog, true)) return;
  // Must come before the search below, which would otherwise miss the entries made here.
  InitSingles();
  for (auto* entry : GetComponentsInChildren<PieceInventoryEntry>())
    for (const auto& [sku, pool] : entry->GetPools())
      if (!m_Catalog.emplace(sku, entry).second)
        Log::Warning(entry, "Inventory already contains PieceSKU {0}", sku);
}

PieceInventoryEntry* PieceInventory::FindEntry(std::string_view sku) {
  // Whoever is enabled before the inventory may ask too.
  InitCatalog();
  auto found = m_Catalog.find(sku);
  return found == m_Catalog.end() ? nullptr : found->second.Get();
}

bool PieceInventory::StashPiece(IPiece& piece) {
  if (PieceInventoryEntry* entry = FindEntry(piece.GetSKU())) return entry->StashPiece(piece);
  Log::Warning(this, "No PieceInventoryEntry found for SKU {0}", piece.GetSKU());
  return false;
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::PieceInventory)
