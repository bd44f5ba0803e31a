#pragma once

#include "utils/device/NativeDevice.h"

namespace KippoUtils {

// A desktop in the place of a tablet. Its external storage is Engine::Folders::GetShared, and its permissions
// are those of the device's profile. To see the app without one, start it with a --settings file:
//
//   {"Permissions": {"android.permission.WRITE_EXTERNAL_STORAGE": "Denied"}}
class LinuxDevice final : public virtual IDiskUtil,
                          public virtual IExternalStorageUtil,
                          public virtual IPermissionStatus {
 public:
  int64_t GetAvailableBytes(bool externalStorage) override;
  int64_t GetTotalBytes(bool externalStorage) override;

  bool IsExternalStorageReadAndWritable() override;
  std::string GetExternalPublicDirectory() override;

  bool IsPermissionGranted(std::string_view permission) override;
  bool HasAskedForPermission(std::string_view permission) override;
};

}  // namespace KippoUtils
