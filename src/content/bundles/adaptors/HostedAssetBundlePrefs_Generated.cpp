/*
 * Gives access to the settings that name the default bundle host and the look-up service. Declare
 * ties the field names to the members, and GetInstance loads the asset on first use and keeps its
 * handle.
 */
#include "content/bundles/adaptors/HostedAssetBundlePrefs_Generated.h"

#include <stdexcept>

#include "engine/assets/AssetHandle.h"
#include "engine/assets/Resources.h"
#include "engine/core/PerWorld.h"

using namespace Engine;

namespace KippoCore::AssetBundles {

void HostedAssetBundlePrefs_Generated::Declare(ClassBuilder& c) {
  c.Field("DefaultHost", &HostedAssetBundlePrefs_Generated::m_DefaultHost);
  c.Field("HostProviderUrl", &HostedAssetBundlePrefs_Generated::m_HostProviderUrl);
}

const HostedAssetBundlePrefs_Generated& HostedAssetBundlePrefs_Generated::GetInstance() {
  static PerWorld<AssetHandle<HostedAssetBundlePrefs_Generated>> s_Instance;
  // A failed load leaves the handle empty, so the next call tries again. LookUpHost catches the
  // throw and fails the adaptor with its text.
  if (!*s_Instance)
    s_Instance =
        Engine::Resources::Load<HostedAssetBundlePrefs_Generated>("HostedAssetBundlePrefs_Generated");
  if (!*s_Instance) throw std::logic_error("Could not load HostedAssetBundlePrefs_Generated.");
  return **s_Instance;
}

}  // namespace KippoCore::AssetBundles

ENGINE_CLASS(KippoCore::AssetBundles::HostedAssetBundlePrefs_Generated)
