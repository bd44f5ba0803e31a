/*
 * Finds the best connection among the machine's network interfaces, unless the world was given an
 * answer, which then comes first.
 */
#include "engine/device/Network.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

#include <algorithm>
#include <optional>
#include <string_view>

#include "engine/core/PerWorld.h"

namespace Engine::Network {
namespace {

PerWorld<std::optional<NetworkReachability>> s_Given;

NetworkReachability GetKind(const ifaddrs& network) {
  bool isUp = (network.ifa_flags & IFF_RUNNING) && !(network.ifa_flags & IFF_LOOPBACK);
  // An interface may have no address at all, so the pointer can be null.
  int family = network.ifa_addr ? network.ifa_addr->sa_family : AF_UNSPEC;
  if (!isUp || (family != AF_INET && family != AF_INET6)) return NetworkReachability::None;
  std::string_view name = network.ifa_name;
  // The kind is told by the name's beginning alone: "wwan0" is Carrier, while "eth0", like any
  // other name, counts as Wifi.
  bool isMobile = name.starts_with("ww") || name.starts_with("ppp") || name.starts_with("rmnet");
  return isMobile ? NetworkReachability::Carrier : NetworkReachability::Wifi;
}

}  // namespace

NetworkReachability GetReachability() {
  if (*s_Given) return **s_Given;
  NetworkReachability best = NetworkReachability::None;
  ifaddrs* networks = nullptr;
  if (getifaddrs(&networks) != 0) return best;
  // The maximum relies on the enum's order, None before Carrier before Wifi.
  for (const ifaddrs* network = networks; network; network = network->ifa_next)
    best = std::max(best, GetKind(*network));
  freeifaddrs(networks);
  return best;
}

void SetReachability(NetworkReachability reachability) { s_Given = reachability; }

}  // namespace Engine::Network
