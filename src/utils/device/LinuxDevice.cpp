/*
 * Answers questions about disks from the file system and those about permissions from the device's
 * profile. Errors of the file system leave as exceptions, which AskDevice catches for the app.
 */
#include "utils/device/LinuxDevice.h"

#include <unistd.h>

#include <filesystem>

#include "engine/device/Device.h"
#include "engine/device/Folders.h"

using namespace Engine;

namespace KippoUtils {
namespace {

namespace fs = std::filesystem;

// The folder, or the one that it would be made in. Asking about a folder does not make it.
fs::path FindNearestExisting(const fs::path& folder) {
  // Made absolute first, so that the climb ends at the root, which exists. A relative path would
  // end as an empty one, whose parent is empty again, and the loop would not stop.
  fs::path nearest = fs::absolute(folder);
  while (!fs::exists(nearest)) nearest = nearest.parent_path();
  return nearest;
}

fs::space_info GetSpace(bool externalStorage) {
  return fs::space(FindNearestExisting(externalStorage ? Folders::GetShared() : Folders::GetPersistent()));
}

PermissionAnswer GetAnswer(std::string_view permission) {
  const auto& answers = Device::GetProfile().Permissions;
  auto found = answers.find(std::string(permission));
  // A permission that the profile does not name counts as granted, and so also as asked for.
  return found == answers.end() ? PermissionAnswer::Granted : found->second;
}

}  // namespace

int64_t LinuxDevice::GetAvailableBytes(bool externalStorage) {
  return static_cast<int64_t>(GetSpace(externalStorage).available);
}

int64_t LinuxDevice::GetTotalBytes(bool externalStorage) {
  return static_cast<int64_t>(GetSpace(externalStorage).capacity);
}

bool LinuxDevice::IsExternalStorageReadAndWritable() {
  fs::path folder = FindNearestExisting(Folders::GetShared());
  // Using files in a folder takes the right to enter it (X_OK) besides reading and writing.
  return fs::is_directory(folder) && access(folder.c_str(), R_OK | W_OK | X_OK) == 0;
}

std::string LinuxDevice::GetExternalPublicDirectory() { return Folders::GetShared(); }

bool LinuxDevice::IsPermissionGranted(std::string_view permission) {
  return GetAnswer(permission) == PermissionAnswer::Granted;
}

bool LinuxDevice::HasAskedForPermission(std::string_view permission) {
  return GetAnswer(permission) != PermissionAnswer::NotAsked;
}

}  // namespace KippoUtils
