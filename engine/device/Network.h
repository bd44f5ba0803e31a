#pragma once

namespace Engine {

enum class NetworkReachability {
  None,
  // Only the mobile network, which may cost money.
  Carrier,
  Wifi,
};

namespace Network {

// What the device is connected to now. It says nothing about whether any server answers.
NetworkReachability GetReachability();
// Makes the running world believe it, whatever the machine is connected to.
void SetReachability(NetworkReachability reachability);

}  // namespace Network
}  // namespace Engine
