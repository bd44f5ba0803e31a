#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Component.h"
#include "platform/PlatformVariant.h"

namespace KippoPlatform {

// Says which variant the app is built as. It is the template Resources/PlatformVariantManager.yaml.
class PlatformVariantManager final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  PlatformVariant* GetActivePlatformVariant() const { return m_ActivePlatformVariant.Get(); }
  void SetActivePlatformVariant(PlatformVariant* variant) { m_ActivePlatformVariant = variant; }
  const std::vector<Engine::AssetHandle<PlatformVariant>>& GetAllPlatformVariants() const {
    return m_AllPlatformVariants;
  }

 private:
  Engine::AssetHandle<PlatformVariant> m_ActivePlatformVariant;
  std::vector<Engine::AssetHandle<PlatformVariant>> m_AllPlatformVariants;
};

namespace PlatformVariantUtil {

// Loaded on first use. Both are null when the app was built without it.
PlatformVariantManager* GetTemplateInstance();
PlatformVariant* GetActivePlatformVariant();

}  // namespace PlatformVariantUtil
}  // namespace KippoPlatform
