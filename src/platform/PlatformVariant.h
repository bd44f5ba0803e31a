#pragma once

#include <string>
#include <string_view>

#include "engine/assets/Asset.h"
#include "platform/Platform.h"

namespace KippoPlatform {

// One edition of the app for one platform. Its name says all: that of the platform, a hyphen and a short
// name, as in "GooglePlay-Default".
class PlatformVariant final : public Engine::Asset {
 public:
  static constexpr std::string_view DefaultName = "Default", DefaultSuffix = "-Default";

  // A name of another form logs an error and gives Unknown and false.
  static bool GetPlatformFromPlatformVariantName(std::string_view name, Platform& platform);

  Platform GetPlatform() const;
  bool IsDefault() const { return GetName().ends_with(DefaultSuffix); }
  // What stands between the first hyphen and the next.
  std::string GetShortName() const;
  const std::string& GetFullName() const { return GetName(); }
  const std::string& ToString() const { return GetName(); }
};

}  // namespace KippoPlatform
