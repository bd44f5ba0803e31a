/*
 * Asks the running world's NativeDevice about space and derives from the answers whether it is
 * short. AskDevice turns a failed question into 0.
 */
#include "utils/device/AndroidDiskUtil.h"

#include "utils/device/AskDevice.h"
#include "utils/device/NativeDevice.h"

namespace KippoUtils {

using Internal::AskDevice;

int64_t AndroidDiskUtil::AvailableBytes(bool externalStorage) {
  return AskDevice([&] { return NativeDevice::Get().Disk->GetAvailableBytes(externalStorage); },
                   "Failed to get disk space availableBytes. Reason: {0}");
}

int64_t AndroidDiskUtil::TotalBytes(bool externalStorage) {
  return AskDevice([&] { return NativeDevice::Get().Disk->GetTotalBytes(externalStorage); },
                   "Failed to get disk space totalBytes. Reason: {0}");
}

int64_t AndroidDiskUtil::LowDiskSpaceTreshold(bool externalStorage) {
  return TotalBytes(externalStorage) / 10;
}

// With 1000 bytes in total, 100 free ones are low and 101 are not. If neither question can be
// answered, 0 is compared with 0 and the disk counts as low.
bool AndroidDiskUtil::IsAvailableDiskSpaceLow(bool externalStorage) {
  int64_t available = AvailableBytes(externalStorage);
  int64_t threshold = LowDiskSpaceTreshold(externalStorage);
  Engine::Log::Message(nullptr, "IsAvailableDiskSpaceLow : availableBytes {0} treshold {1}", available,
                       threshold);
  return threshold >= available;
}

}  // namespace KippoUtils
