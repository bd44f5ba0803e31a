#pragma once

#include <cstdint>

namespace KippoUtils {

// How full the disk is that holds the app's own files, or the external storage. What cannot be found out is
// logged as an error and counts as 0 bytes.
class AndroidDiskUtil {
 public:
  static int64_t AvailableBytes(bool externalStorage);
  static int64_t TotalBytes(bool externalStorage);
  // A tenth of the disk.
  static int64_t LowDiskSpaceTreshold(bool externalStorage);
  // Whether no more than that is free.
  static bool IsAvailableDiskSpaceLow(bool externalStorage);
};

}  // namespace KippoUtils
