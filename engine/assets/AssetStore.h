#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/frame/WorldSystem.h"

namespace Engine {

// Owns all assets of the running world, those from files and those made at run time. An asset that nothing
// holds stays until ReleaseUnused.
class AssetStore final : public WorldSystem {
 public:
  static AssetStore& Get();
  ~AssetStore() override;

  // A new asset made at run time.
  template <class T>
  T& Create(std::string name = {}) {
    std::unique_ptr<T> asset = Make<T>();
    asset->SetName(std::move(name));
    T& result = *asset;
    Add(std::move(asset));
    return result;
  }
  Asset& Add(std::unique_ptr<Asset> asset);
  // The live asset of that identifier, or null.
  Asset* Find(std::string_view identifier) const;
  size_t GetCount() const { return m_Assets.size(); }

  // Carries out all pending destructions, then frees every asset that nothing holds any more.
  void ReleaseUnused();

 private:
  friend class AssetLibrary;
  friend class DestroyQueue;
  void Remove(Asset& asset);

  std::vector<std::unique_ptr<Asset>> m_Assets;
  std::unordered_map<std::string, Asset*> m_ByIdentifier;
};

}  // namespace Engine
