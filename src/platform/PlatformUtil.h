#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/PlatformSettingsMultiplexer.h"

// What this build is for, and its settings:
//
//   if (const auto* product = PlatformUtil::GetSettings<ProductInfo>()) Show(product->GetVersion());
//
// The settings are components on the template that content/Resources/PlatformSettingsMultiplexer.yaml lists
// for the variant that PlatformVariantManager.yaml names.
namespace KippoPlatform::PlatformUtil {

constexpr Platform GetActivePlatform() { return Platform::GooglePlay; }
constexpr Environment GetActiveEnvironment() { return Environment::Production; }
inline PlatformVariant* GetActivePlatformVariant() { return PlatformVariantUtil::GetActivePlatformVariant(); }

// In the order of their numbers.
std::vector<Platform> GetAllPlatforms();
inline std::vector<Environment> GetAllEnvironments() {
  return PlatformEnvironmentUtil::GetAllPlatformEnvironments();
}
constexpr Platform IntToPlatform(int number) { return static_cast<Platform>(number); }
constexpr int PlatformToInt(Platform platform) { return static_cast<int>(platform); }

// Null when there are no such settings.
template <class T>
T* GetSettings(Environment environment = GetActiveEnvironment(),
               const PlatformVariant* variant = GetActivePlatformVariant()) {
  const PlatformSettingsMultiplexer* multiplexer = PlatformSettingsMultiplexer::GetInstance();
  return multiplexer ? multiplexer->GetTemplateComponent<T>(environment, variant) : nullptr;
}

// "scenes" becomes "scenes-120" in build 120. It stays as it is without a ProductInfo.
std::string AppendVersion(std::string_view value);

}  // namespace KippoPlatform::PlatformUtil
