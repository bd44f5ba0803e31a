/*
 * Keeps the assets in a list that owns them, beside an index by identifier that only points to
 * them. Whatever leaves the list must leave the index too, and its references end before it is
 * freed.
 */
#include "engine/assets/AssetStore.h"

#include <algorithm>

#include "engine/frame/World.h"

namespace Engine {

AssetStore& AssetStore::Get() { return World::Current().GetSystem<AssetStore>(); }

AssetStore::~AssetStore() {
  // Templates and settings hold other assets, so all references end before the first asset goes.
  for (auto& asset : m_Assets) asset->EndAllReferences();
}

Asset& AssetStore::Add(std::unique_ptr<Asset> asset) {
  Asset& result = *asset;
  // A second asset with the same identifier takes over the index entry, while the first stays in
  // the list.
  if (!result.GetIdentifier().empty()) m_ByIdentifier[result.GetIdentifier()] = &result;
  m_Assets.push_back(std::move(asset));
  return result;
}

Asset* AssetStore::Find(std::string_view identifier) const {
  auto found = m_ByIdentifier.find(std::string(identifier));
  return found == m_ByIdentifier.end() || found->second->IsBeingDestroyed() ? nullptr : found->second;
}

void AssetStore::Remove(Asset& asset) {
  // The entry may belong to a later asset of that identifier, so it goes only if it still points
  // to this one.
  if (auto found = m_ByIdentifier.find(asset.GetIdentifier());
      found != m_ByIdentifier.end() && found->second == &asset)
    m_ByIdentifier.erase(found);
  auto entry = std::ranges::find_if(m_Assets, [&](const auto& other) { return other.get() == &asset; });
  if (entry == m_Assets.end()) return;
  std::unique_ptr<Asset> self = std::move(*entry);
  m_Assets.erase(entry);
  self->EndAllReferences();
}

void AssetStore::ReleaseUnused() {
  World& world = World::Current();
  world.GetDestroyQueue().Run(world);
  // An asset that goes may have been the last to hold others.
  for (bool hasChanged = true; hasChanged;) {
    std::vector<std::unique_ptr<Asset>> unused;
    // If A alone holds B, the first round frees A, the second B, and a third finds nothing and
    // ends the loop. Moving leaves null pointers behind, which the erase below removes.
    for (auto& asset : m_Assets)
      if (asset->GetUseCount() == 0) unused.push_back(std::move(asset));
    std::erase(m_Assets, nullptr);
    for (auto& asset : unused) {
      if (auto found = m_ByIdentifier.find(asset->GetIdentifier());
          found != m_ByIdentifier.end() && found->second == asset.get())
        m_ByIdentifier.erase(found);
      asset->EndAllReferences();
    }
    hasChanged = !unused.empty();
  }
}

}  // namespace Engine
