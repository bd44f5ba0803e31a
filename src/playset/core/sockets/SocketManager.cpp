/*
 * Asks the acceptors in turn for a socket, and in each update runs the drivers first and then the
 * delayed calls.
 */
#include "playset/core/sockets/SocketManager.h"

#include <utility>

#include "engine/core/Event.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

Socket* SocketManager::FindAcceptingSocket(ISocketable& piece) {
  return m_Acceptors.FindFirst([&](IPieceAcceptor& acceptor) { return acceptor.GetAcceptingSocket(piece); });
}

void SocketManager::UpdateDrivers() {
  m_Drivers.ForEach([](ISocketDriver& driver) { driver.UpdateDriver(); });
  // The list is emptied before the loop, as a call may use DelayCall, which would otherwise grow
  // the vector being walked.
  for (const Callback<void()>& call : std::exchange(m_DelayedCalls, {})) {
    try {
      call();
    } catch (...) {
      // One call that throws does not keep the later ones from running.
      LogListenerException(call.GetOwner());
    }
  }
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SocketManager)
