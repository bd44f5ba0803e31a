/*
 * Finds the nearest usable socket for a released piece. GetAcceptingSocket gathers points from the
 * maps around the piece, and CalculateSqrDistance rates each socket, with infinity for one that is
 * out of the question. Other acceptors call the same parts, so a change to a rule here changes
 * their offers too.
 */
#include "playset/core/snapping/SnappingPieceAcceptor.h"

#include "engine/core/Fields.h"
#include "playset/core/flooring/IFloorable.h"
#include "playset/core/grabbing/IGrabbable.h"
#include "playset/core/snapping/RoomMaker.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void SnappingPieceAcceptor::Declare(ClassBuilder& c) {
  PieceAcceptor::Declare(c);
  c.Field("DistanceLimit", &SnappingPieceAcceptor::m_DistanceLimit);
  c.Field("SpeedLimit", &SnappingPieceAcceptor::m_SpeedLimit);
  c.Field("ProximityMaps", &SnappingPieceAcceptor::m_ProximityMaps);
  c.Field("BlockerMap", &SnappingPieceAcceptor::m_BlockerMap);
}

Socket* SnappingPieceAcceptor::GetAcceptingSocket(ISocketable& piece) {
  const Socketable* socketable = piece.GetSocketable();
  // A piece that is still held or already stands on a floor is not in the air.
  if (!socketable || Core::GrabbableUtil::IsGrabbed(piece) || Flooring::FloorableUtil::IsFloored(piece))
    return nullptr;

  // The points come from a square; CalculateSqrDistance cuts it to a circle. With a limit of 2, an
  // offset of 1.5 by 1.5 has the square 4.5, more than 4, and is out.
  Vector2 position = socketable->GetMoveable()->GetPosition(), reach{m_DistanceLimit, m_DistanceLimit};
  Socket* nearest = nullptr;
  float least = INFINITY;
  for (const SocketProximityPoint* point : GetPointsBetween(position - reach, position + reach)) {
    Socket& socket = *point->GetSocket();
    // A socket of its own that has no Moveable has not noticed that it left the map.
    if (socket.GetSceneObject().IsBelow(socketable->GetSceneObject())) continue;
    // Strictly less keeps the first of equally near sockets, so the order of the points matters,
    // and an infinite distance is never taken.
    if (float distance = CalculateSqrDistance(socket, piece); distance < least) {
      least = distance;
      nearest = &socket;
    }
  }
  return nearest;
}

bool SnappingPieceAcceptor::IsFreeFor(Socket& socket, const ISocketable& piece) const {
  // The RoomMaker is sought at the bottom of the stack, whichever socket of it is asked about.
  const auto* roomMaker = socket.GetRootSocket().GetComponent<RoomMaker>();
  // Then it is the only place there: not the top of what will make room.
  if (const Socket* place = roomMaker ? roomMaker->FindPlaceFor(piece) : nullptr)
    return place == &socket && !IsBlocked(socket);
  // Reached when there is no RoomMaker, or when it names no place for this piece.
  return IsFree(socket);
}

float SnappingPieceAcceptor::CalculateSqrDistance(Socket& socket, ISocketable& piece) const {
  const SocketSnapper* snapper = SocketSnapper::FindInstance(&socket);
  if (!snapper || !IsFreeFor(socket, piece)) return INFINITY;
  float distance = GetDisplacement(*snapper, piece).LengthSquared();
  // Both sides are squares, which saves the root; a distance equal to the limit still counts.
  return IsSlow(piece) && distance <= m_DistanceLimit * m_DistanceLimit ? distance : INFINITY;
}

Vector2 SnappingPieceAcceptor::GetDisplacement(const SocketSnapper& snapper, ISocketable& piece) {
  // The anchor of the snapper's type is measured, or the piece's own position if it has none of
  // that type.
  const Core::AlignableAnchor* anchor = Core::AlignableUtil::GetAnchor(piece, snapper.GetAnchorType());
  return (anchor ? anchor->GetPosition() : piece.GetMoveable()->GetPosition()) -
         snapper.GetSocket()->GetPosition();
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SnappingPieceAcceptor)
