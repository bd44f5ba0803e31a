/*
 * Chooses a socket for a released piece by the finger's position. It gathers the map's points
 * around the finger, takes the socket with the least weighted distance, and then lets the
 * SnappingPieceAcceptor's own offer compete with it. All distances are squared.
 */
#include "playset/core/snapping/FingerPieceAcceptor.h"

#include "engine/core/Fields.h"
#include "playset/core/flooring/IFloorable.h"
#include "playset/core/grabbing/IGrabbable.h"
#include "playset/core/snapping/FingerArea.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

// No area reaches farther from its socket to the side.
constexpr Vector2 SearchReach{8, 8};

void FingerPieceAcceptor::Declare(ClassBuilder& c) {
  PieceAcceptor::Declare(c);
  c.Field("Extents", &FingerPieceAcceptor::m_Extents);
}

Socket* FingerPieceAcceptor::GetAcceptingSocket(ISocketable& piece) {
  const std::optional<Vector2> finger = Core::GrabbableUtil::GetReleasePoint(piece);
  // Without a release point, on a floor or moving too fast, a piece gets no offer at all, not even
  // the one by its foot.
  if (!finger || Flooring::FloorableUtil::IsFloored(piece) || !m_Snapping->IsSlow(piece)) return nullptr;

  Socket* nearest = nullptr;
  float least = INFINITY;
  for (const Ref<SocketProximityPoint>& point :
       m_Map->GetPoints(*finger - SearchReach, *finger + SearchReach)) {
    Socket& socket = *point->GetSocket();
    // Sockets that the piece itself carries are no place for it.
    if (socket.GetSceneObject().IsBelow(piece.GetSocketable()->GetSceneObject())) continue;
    // Strictly less, so an infinite distance never wins, and of two equal ones the first stays.
    if (float distance = CalculateSqrDistance(socket, piece, *finger); distance < least) {
      least = distance;
      nearest = &socket;
    }
  }
  if (!nearest) return nullptr;
  Socket* below = m_Snapping->GetAcceptingSocket(piece);
  // The offer by the foot must be strictly nearer; in a tie the finger's place wins.
  return below && m_Snapping->CalculateSqrDistance(*below, piece) < least ? below : nearest;
}

float FingerPieceAcceptor::CalculateSqrDistance(Socket& socket, const ISocketable& piece,
                                                Vector2 finger) const {
  if (!m_Snapping->IsFreeFor(socket, piece) || !SocketSnapper::FindInstance(&socket)) return INFINITY;
  const Socket& root = socket.GetRootSocket();
  const auto* area = root.FindPart<FingerArea>();
  Vector2 way = finger - socket.GetPosition(), extents = m_Extents;
  if (area && area->IsFor(piece, finger)) {
    // With whatever stands there: the socket is the top of it.
    way = finger - root.GetPosition() - area->GetCenter();
    // Height within the stack costs nothing. With the top socket 3 above the root, a finger 2
    // above the area's middle counts as 0, one 4 above as 1, and one 1 below stays at -1.
    way.Y -= std::clamp(way.Y, 0.0f, std::max(socket.GetPosition().Y - root.GetPosition().Y, 0.0f));
    extents = area->GetExtents();
  }
  if (std::abs(way.X) > extents.X || std::abs(way.Y) > extents.Y) return INFINITY;
  // In a large area the middle does not count for more than it does in a small one.
  return (way * m_Extents * Vector2(1 / extents.X, 1 / extents.Y)).LengthSquared();
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::FingerPieceAcceptor)
