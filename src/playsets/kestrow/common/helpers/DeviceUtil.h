#pragma once

#include <string_view>

namespace Kestrow::DeviceUtil {

// On a slow device the scenes run at half the frame rate, with longer physics steps.
bool IsSlowDevice();
// Whether its leading number is below 16. A version that cannot be read is not slow.
bool IsSlowVersion(std::string_view operatingSystemVersion);

}  // namespace Kestrow::DeviceUtil
