/*
 * Gives the running world its device, with one LinuxDevice, made on the first call, in all three
 * roles.
 */
#include "utils/device/NativeDevice.h"

#include "engine/core/PerWorld.h"
#include "utils/device/LinuxDevice.h"

namespace KippoUtils {

NativeDevice& NativeDevice::Get() {
  static const auto s_Machine = std::make_shared<LinuxDevice>();
  static Engine::PerWorld<NativeDevice> s_Device({s_Machine, s_Machine, s_Machine});
  return *s_Device;
}

}  // namespace KippoUtils
