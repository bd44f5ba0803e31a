/*
 * Asks for the grip on each call, so a released piece gets null from the next call on.
 */
#include "playset/core/carrying/GrabbedPieceAcceptor.h"

#include "playset/core/grabbing/IGrabbable.h"

namespace KippoPlayset::Sockets {

Socket* GrabbedPieceAcceptor::GetAcceptingSocket(ISocketable& piece) {
  return Core::GrabbableUtil::IsGrabbed(piece) ? m_Socket.Get() : nullptr;
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::GrabbedPieceAcceptor)
