/*
 * Detaches first and asks for a new home only afterwards, so the old socket has let go before the
 * manager looks for one that accepts the piece.
 */
#include "playset/core/detaching/DetacherUtil.h"

#include "playset/core/sockets/SocketManager.h"

namespace KippoPlayset::Sockets::DetacherUtil {

void Detach(Socket* socket, ISocketable* piece) {
  if (!piece) return;
  if (socket) socket->Detach(piece);
  if (Socket* home = Engine::Ask<&SocketManager::FindAcceptingSocket>(SocketManager::GetInstance(), *piece))
    home->Attach(piece);
}

}  // namespace KippoPlayset::Sockets::DetacherUtil
