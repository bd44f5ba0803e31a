#pragma once

#include "playset/core/proximity/SocketProximityMap.h"
#include "playset/core/snapping/SocketSnapper.h"
#include "playset/core/sockets/PieceAcceptor.h"
#include "playset/core/stacking/SocketBlockerMap.h"

namespace KippoPlayset::Sockets {

// Offers a piece that is let go in the air, and slowly enough, the nearest socket in reach that is empty,
// not blocked, and has a SocketSnapper. Of two equally near ones the first map's, then the left one wins. One
// in which a RoomMaker makes room for the piece counts as empty.
class SnappingPieceAcceptor final : public PieceAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Socket* GetAcceptingSocket(ISocketable& piece) override;
  // Infinite when the piece cannot snap there.
  float CalculateSqrDistance(Socket& socket, ISocketable& piece) const;
  // From the socket to the point of the piece that the snapper would put on it.
  static Engine::Vector2 GetDisplacement(const SocketSnapper& snapper, ISocketable& piece);

  // Empty, and not blocked.
  bool IsFree(Socket& socket) const { return socket.IsEmpty() && !IsBlocked(socket); }
  // Or as good as empty for that piece.
  bool IsFreeFor(Socket& socket, const ISocketable& piece) const;
  bool IsSlow(ISocketable& piece) const {
    return piece.GetMoveable()->GetVelocity().LengthSquared() <= m_SpeedLimit * m_SpeedLimit;
  }
  std::vector<SocketProximityPoint*> GetPointsBetween(Engine::Vector2 min, Engine::Vector2 max) const {
    return SocketProximityUtil::GetPoints(min, max, m_ProximityMaps);
  }

 private:
  bool IsBlocked(Socket& socket) const { return m_BlockerMap && m_BlockerMap->IsBlocked(&socket); }

  // In scene units, and in units per step.
  float m_DistanceLimit = 0;
  float m_SpeedLimit = 0;
  std::vector<Engine::Ref<SocketProximityMap>> m_ProximityMaps;
  Engine::Ref<SocketBlockerMap> m_BlockerMap;
};

}  // namespace KippoPlayset::Sockets
