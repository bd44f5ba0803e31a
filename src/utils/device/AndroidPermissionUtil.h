#pragma once

#include <string_view>

namespace KippoUtils {

// What the user allows the app to do. Permissions go by their full names:
// "android.permission.WRITE_EXTERNAL_STORAGE". What cannot be found out is logged as an error and counts as
// no.
class AndroidPermissionUtil {
 public:
  static bool IsPermissionGranted(std::string_view permission);
  static bool HasAskedForPermission(std::string_view permission);
};

}  // namespace KippoUtils
