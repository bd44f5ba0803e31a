#pragma once

#include "playset/core/snapping/SnappingPieceAcceptor.h"

namespace KippoPlayset::Sockets {

// Offers a piece the place under the finger that lets it go, wherever the finger holds it: a child aims with
// the finger, and an animal held by its head hangs far below. It works on the sockets of the map on its
// object, by the rules of the SnappingPieceAcceptor there. If what that one offers is nearer to the foot than
// the place is to the finger, the piece goes there: to the head of who stands before a seat.
class FingerPieceAcceptor final : public PieceAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c);
  Socket* GetAcceptingSocket(ISocketable& piece) override;

 private:
  // Infinite out of its area.
  float CalculateSqrDistance(Socket& socket, const ISocketable& piece, Engine::Vector2 finger) const;

  // The extents of the area around a socket that has no FingerArea for the piece.
  Engine::Vector2 m_Extents{1, 1};
  Engine::OnSelf<SocketProximityMap> m_Map{this};
  Engine::OnSelf<SnappingPieceAcceptor> m_Snapping{this};
};

}  // namespace KippoPlayset::Sockets
