#pragma once

#include <string>
#include <string_view>

#include "platform/Platform.h"

// How build tools spell a platform.
namespace KippoPlatform::PlatformExtensions {

constexpr std::string_view KIPPO_PREFIX = "kippo";

// "KIPPO_GOOGLE_PLAY"; empty for a platform that has none.
std::string_view ToDefineSymbol(Platform platform);
// "kippoGooglePlay"
std::string ToKippoUniqueString(Platform platform);

}  // namespace KippoPlatform::PlatformExtensions
