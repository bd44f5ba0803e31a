#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/core/ClassInfo.h"

namespace KippoCore::AssetBundles {

// Where hosted bundles are to be had: the settings file Resources/HostedAssetBundlePrefs_Generated.yaml.
class HostedAssetBundlePrefs_Generated final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Throws when the app was built without it.
  static const HostedAssetBundlePrefs_Generated& GetInstance();

  // The bundle host, unless the look-up names another.
  const std::string& GetDefaultHost() const { return m_DefaultHost; }
  // The service that is asked for the bundle host; may be empty.
  const std::string& GetHostProviderUrl() const { return m_HostProviderUrl; }

 private:
  std::string m_DefaultHost, m_HostProviderUrl;
};

}  // namespace KippoCore::AssetBundles
