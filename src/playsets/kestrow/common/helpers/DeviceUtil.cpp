/*
 * Parses the system version up to its first non-digit: "15.4" gives 15 and is slow, "16.1" gives
 * 16 and is not. Without a controller instance the version is not asked for, and the device counts
 * as not slow.
 */
#include "playsets/kestrow/common/helpers/DeviceUtil.h"

#include <charconv>

#include "biz/Controller.h"
#include "biz/native/Native.h"

namespace Kestrow::DeviceUtil {

bool IsSlowDevice() {
  return KippoBiz::Controller::GetInstance() && IsSlowVersion(KippoBiz::Native::GetOperatingSystemVersion());
}

bool IsSlowVersion(std::string_view operatingSystemVersion) {
  int version = 0;
  auto result = std::from_chars(operatingSystemVersion.begin(), operatingSystemVersion.end(), version);
  return result.ec == std::errc() && version < 16;
}

}  // namespace Kestrow::DeviceUtil
