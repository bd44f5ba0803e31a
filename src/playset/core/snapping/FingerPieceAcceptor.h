#pragma once

#include "playset/core/flooring/Floorer.h"
#include "playset/core/snapping/SnappingPieceAcceptor.h"

namespace KippoPlayset::Sockets {

// Offers a piece the place under the finger that lets it go, wherever the finger holds it: a child aims with
// the finger, and an animal held by its head hangs far below. It works on the sockets of the map on its
// object, by the rules of the SnappingPieceAcceptor there, and leaves to that one what is set down: a piece
// whose foot is just above the floor or a free socket, such as the head of an animal that stands before a
// seat. Elsewhere the nearer of the two wins: the foot to its socket, or the finger to the place.
class FingerPieceAcceptor final : public PieceAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c);
  Socket* GetAcceptingSocket(ISocketable& piece) override;
  bool IsJustAboveFloor(const ISocketable& piece) const;

 private:
  // Infinite out of its area.
  float CalculateSqrDistance(Socket& socket, const ISocketable& piece, Engine::Vector2 finger) const;

  // The extents of the area around a socket that has no FingerArea for the piece.
  Engine::Vector2 m_Extents{1, 1};
  // It names the floor; that of what falls.
  Engine::Ref<Flooring::Floorer> m_Floorer;
  Engine::OnSelf<SocketProximityMap> m_Map{this};
  Engine::OnSelf<SnappingPieceAcceptor> m_Snapping{this};
};

}  // namespace KippoPlayset::Sockets
