#pragma once

#include "playset/core/proximity/IProximityPoint.h"
#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Sockets {

class SocketProximityMap;

// Puts its socket into the nearest SocketProximityMap above, while it is enabled. A socket that moves within
// its map, or from map to map as the top of a piece does, needs a Moveable on its own object.
class SocketProximityPoint final : public SocketPart, public virtual Proximity::IProximityPoint {
 public:
  // The point of that socket, enabled or not; or null.
  static SocketProximityPoint* FindInstance(Socket* socket) {
    return socket ? socket->FindPart<SocketProximityPoint>() : nullptr;
  }

  Engine::Vector2 GetPosition() const override;

  void OnEnable() override;
  void OnDisable() override { SetProximityMap(nullptr); }

 private:
  void UpdatePoint();
  void RefreshProximityMap();
  void SetProximityMap(SocketProximityMap* map);

  Engine::Ref<SocketProximityMap> m_ProximityMap;
};

}  // namespace KippoPlayset::Sockets
