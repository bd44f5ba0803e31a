#pragma once

#include "engine/assets/Asset.h"

namespace Engine {

// Ownership of an asset that was made at run time: when this goes or is given another, the asset is
// destroyed, unless somebody still holds it. Declare it before the owner's own AssetHandle, which then lets
// go first.
class OwnedAsset {
 public:
  OwnedAsset() = default;
  OwnedAsset(OwnedAsset&& other) noexcept { std::swap(m_Asset, other.m_Asset); }
  ~OwnedAsset() { Reset(); }

  bool Is(const Asset* asset) const { return asset && m_Asset == asset; }
  void Reset(Asset* asset = nullptr) {
    if (m_Asset && !Is(asset) && m_Asset->GetUseCount() == 0) Destroy(m_Asset.Get());
    m_Asset = asset;
  }

 private:
  Ref<Asset> m_Asset;
};

}  // namespace Engine
