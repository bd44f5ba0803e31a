#pragma once

#include <string>

namespace KippoUtils {

// The storage that all apps share. What lies there stays when this app is removed.
class AndroidExternalStorageUtil {
 public:
  // Whether it can be read and written.
  static bool IsExternalStorageMounted();
  // Its folder, which may still have to be made. Empty when that cannot be found out.
  static std::string GetExternalPublicDirectory();
};

}  // namespace KippoUtils
