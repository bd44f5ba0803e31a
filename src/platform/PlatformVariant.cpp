/*
 * Derives the platform and the short name of a variant by splitting its asset name at the hyphens.
 * Nothing is cached, so renaming the asset changes both.
 */
#include "platform/PlatformVariant.h"

#include "engine/core/Log.h"

using namespace Engine;

namespace KippoPlatform {

bool PlatformVariant::GetPlatformFromPlatformVariantName(std::string_view name, Platform& platform) {
  // Set before any check, because GetPlatform ignores the result and returns this value.
  platform = Platform::Unknown;
  size_t hyphen = name.find('-');
  if (hyphen == name.npos) {
    Log::Error(nullptr, "Platform variant {0} does not have a hyphenated name!", name);
    return false;
  }
  // The whole part before the hyphen must match, so "GooglePlayFree-Default" is not taken for
  // GooglePlay.
  for (const auto& [platformName, value] : EnumNames<Platform>::Values)
    if (platformName == name.substr(0, hyphen)) {
      platform = value;
      return true;
    }
  Log::Error(nullptr, "Platform variant {0} does not start with the name of a valid platform!", name);
  return false;
}

Platform PlatformVariant::GetPlatform() const {
  Platform platform;
  GetPlatformFromPlatformVariantName(GetName(), platform);
  return platform;
}

std::string PlatformVariant::GetShortName() const {
  size_t hyphen = GetName().find('-');
  if (hyphen == std::string::npos) return {};
  std::string rest = GetName().substr(hyphen + 1);
  // "Kindle-Default-Extra" gives "Default"; without a second hyphen, all the rest is kept.
  return rest.substr(0, rest.find('-'));
}

}  // namespace KippoPlatform

ENGINE_CLASS(KippoPlatform::PlatformVariant)
