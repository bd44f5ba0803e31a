/*
 * Puts questions about the shared storage to the running world's NativeDevice and logs each
 * answer. After a failure, the log holds the error first and then the false or empty answer that
 * stands in for it.
 */
#include "utils/device/AndroidExternalStorageUtil.h"

#include "utils/device/AskDevice.h"
#include "utils/device/NativeDevice.h"

namespace KippoUtils {

using Internal::AskDevice;

bool AndroidExternalStorageUtil::IsExternalStorageMounted() {
  bool isMounted =
      AskDevice([] { return NativeDevice::Get().ExternalStorage->IsExternalStorageReadAndWritable(); },
                "Failed to check if external storage is mounted. Reason: {0}");
  Engine::Log::Message(nullptr, "Is external storage mounted? [{0}]", isMounted);
  return isMounted;
}

// An empty path means failure, so check for it before appending a file name.
std::string AndroidExternalStorageUtil::GetExternalPublicDirectory() {
  std::string path =
      AskDevice([] { return NativeDevice::Get().ExternalStorage->GetExternalPublicDirectory(); },
                "Failed to get external storage file path. Reason: {0}");
  Engine::Log::Message(nullptr, "External storage file path is [{0}]", path);
  return path;
}

}  // namespace KippoUtils
