#pragma once

#include <vector>

#include "platform/PlatformEnvironmentUtil.h"
#include "platform/PlatformSettingsTemplate.h"
#include "platform/PlatformVariantManager.h"

namespace KippoPlatform {

// Knows the template of settings for each environment and variant. It is itself the template
// Resources/PlatformSettingsMultiplexer.yaml.
class PlatformSettingsMultiplexer final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Loaded on first use, but not once the app quits. May be null.
  static PlatformSettingsMultiplexer* GetInstance();
  static bool IsQuitting();

  // Null for an environment or a variant that is not listed. Without arguments, those of this build.
  PlatformSettingsTemplate* GetTemplate(
      Environment environment = PlatformEnvironmentUtil::GetTargetPlatformEnvironment(),
      const PlatformVariant* variant = PlatformVariantUtil::GetActivePlatformVariant()) const;
  // Does nothing for an environment that is not listed.
  void SetTemplate(Environment environment, PlatformVariant* variant, PlatformSettingsTemplate* settings);

  // The first T on that template, or null.
  template <class T>
  T* GetTemplateComponent(
      Environment environment = PlatformEnvironmentUtil::GetTargetPlatformEnvironment(),
      const PlatformVariant* variant = PlatformVariantUtil::GetActivePlatformVariant()) const {
    const PlatformSettingsTemplate* settings = GetTemplate(environment, variant);
    return settings ? settings->GetComponent<T>() : nullptr;
  }

 private:
  // By the number of the environment.
  std::vector<PlatformSettingsTemplateDictionary> m_Environments;
};

}  // namespace KippoPlatform
