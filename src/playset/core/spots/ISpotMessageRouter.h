#pragma once

#include "playset/core/sockets/ISocket.h"
#include "playset/core/spots/SpotMessageRouter.h"

namespace KippoPlayset::Spots {

// Look-up interface of what may have a SpotMessageRouter.
class ISpotMessageRouter {
 public:
  virtual ~ISpotMessageRouter() = default;
  virtual SpotMessageRouter* GetSpotMessageRouter() const = 0;
};

namespace SpotMessageRouterUtil {

// Null-safe; an item is given in any form (see engine/core/As.h).
SpotMessageRouter* GetRouter(const auto& item) {
  return Engine::Ask<&ISpotMessageRouter::GetSpotMessageRouter>(item);
}

// Those of the piece and of all that stands on it, depth first.
inline std::vector<SpotMessageRouter*> GetNestedRouters(Sockets::ISocketable& root) {
  std::vector<SpotMessageRouter*> routers;
  if (SpotMessageRouter* router = GetRouter(root)) routers.push_back(router);
  if (Sockets::Socket* top = Sockets::SocketUtil::GetSocket(root))
    top->ForEachContent([&](Sockets::ISocketable& rider) {
      for (SpotMessageRouter* router : GetNestedRouters(rider)) routers.push_back(router);
    });
  return routers;
}

}  // namespace SpotMessageRouterUtil

}  // namespace KippoPlayset::Spots
