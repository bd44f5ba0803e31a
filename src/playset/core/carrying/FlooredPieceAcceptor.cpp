/*
 * Looks up the piece's present floor segment on each call and returns the socket found for it,
 * storing no floor.
 */
#include "playset/core/carrying/FlooredPieceAcceptor.h"

#include "playset/core/flooring/IFloorable.h"

namespace KippoPlayset::Sockets {

Socket* FlooredPieceAcceptor::GetAcceptingSocket(ISocketable& piece) {
  return SocketUtil::GetSocket(Flooring::FloorableUtil::GetFloorSegment(piece));
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::FlooredPieceAcceptor)
