#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

// What the operating system tells of disks and permissions. The app asks through AndroidDiskUtil,
// AndroidExternalStorageUtil and AndroidPermissionUtil, which also deal with failures: everything here may
// throw.
namespace KippoUtils {

class IDiskUtil {
 public:
  virtual ~IDiskUtil() = default;
  virtual int64_t GetAvailableBytes(bool externalStorage) = 0;
  virtual int64_t GetTotalBytes(bool externalStorage) = 0;
};

class IExternalStorageUtil {
 public:
  virtual ~IExternalStorageUtil() = default;
  virtual bool IsExternalStorageReadAndWritable() = 0;
  virtual std::string GetExternalPublicDirectory() = 0;
};

class IPermissionStatus {
 public:
  virtual ~IPermissionStatus() = default;
  virtual bool IsPermissionGranted(std::string_view permission) = 0;
  virtual bool HasAskedForPermission(std::string_view permission) = 0;
};

// Who answers in the running world: this machine, until somebody puts another in its place.
struct NativeDevice {
  static NativeDevice& Get();

  std::shared_ptr<IDiskUtil> Disk;
  std::shared_ptr<IExternalStorageUtil> ExternalStorage;
  std::shared_ptr<IPermissionStatus> Permissions;
};

}  // namespace KippoUtils
