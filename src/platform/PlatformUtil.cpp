/*
 * Lists the platforms from the enum's name table, and tags a string with the build number from the
 * active ProductInfo.
 */
#include "platform/PlatformUtil.h"

#include "engine/core/Format.h"
#include "platform/ProductInfo.h"

using namespace Engine;

namespace KippoPlatform::PlatformUtil {

std::vector<Platform> GetAllPlatforms() {
  std::vector<Platform> platforms;
  // Unknown has a row too, so the result includes it.
  for (const auto& [name, platform] : EnumNames<Platform>::Values) platforms.push_back(platform);
  return platforms;
}

std::string AppendVersion(std::string_view value) {
  const auto* product = GetSettings<ProductInfo>();
  return product ? Format("{0}-{1}", value, product->GetBuild()) : std::string(value);
}

}  // namespace KippoPlatform::PlatformUtil
