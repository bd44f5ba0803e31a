/*
 * Passes questions about permissions to the running world's NativeDevice and logs what comes back.
 * A failure logs the error and then a "no", so callers cannot tell it from a real refusal.
 */
#include "utils/device/AndroidPermissionUtil.h"

#include "utils/device/AskDevice.h"
#include "utils/device/NativeDevice.h"

namespace KippoUtils {

using Internal::AskDevice;

bool AndroidPermissionUtil::IsPermissionGranted(std::string_view permission) {
  // The permission fills {0}, and AskDevice appends the reason as {1}.
  bool isGranted = AskDevice([&] { return NativeDevice::Get().Permissions->IsPermissionGranted(permission); },
                             "Failed to check if {0} permission is granted. Reason: {1}", permission);
  Engine::Log::Message(nullptr, "Is [{0}] granted? [{1}]", permission, isGranted);
  return isGranted;
}

bool AndroidPermissionUtil::HasAskedForPermission(std::string_view permission) {
  bool hasAsked =
      AskDevice([&] { return NativeDevice::Get().Permissions->HasAskedForPermission(permission); },
                "Failed to check if {0} permission was asked. Reason: {1}", permission);
  Engine::Log::Message(nullptr, "Has [{0}] asked? [{1}]", permission, hasAsked);
  return hasAsked;
}

}  // namespace KippoUtils
