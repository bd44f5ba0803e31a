#pragma once

#include "content/bundles/SharedByName.h"

namespace KippoCore::AssetBundles {

// A bundle that all its users share. There is one for each name, from the first request until nobody holds it
// any more; then the bundle is closed, and what was loaded from it stays.
//
//   m_Bundle = AssetBundleReference::FindOrCreateReference("glimmet-scenes");
//   m_Bundle->Retain();          // in the same frame: an unused one goes in the next, or when it is open
//   co_await Until(*m_Bundle);
//   if (m_Bundle->GetError().empty()) ...
//   m_Bundle->Release();         // when the bundle is no longer needed
//
// Keeping the pointer does not hold the bundle. One that failed stays so as long as it is held.
class AssetBundleReference final : public SharedByName<AssetBundleReference> {
  const char* GetClassName() const override { return "AssetBundleReference"; }
};

}  // namespace KippoCore::AssetBundles
