/*
 * Tests the floor and the grip anew on each call and answers with the socket or null, so no state
 * needs resetting between pieces.
 */
#include "playset/core/carrying/DroppedPieceAcceptor.h"

#include "playset/core/flooring/IFloorable.h"
#include "playset/core/grabbing/IGrabbable.h"

namespace KippoPlayset::Sockets {

Socket* DroppedPieceAcceptor::GetAcceptingSocket(ISocketable& piece) {
  bool isLoose = !Flooring::FloorableUtil::IsFloored(piece) && !Core::GrabbableUtil::IsGrabbed(piece);
  return isLoose ? m_Socket.Get() : nullptr;
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::DroppedPieceAcceptor)
