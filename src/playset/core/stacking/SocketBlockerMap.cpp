/*
 * Asks the registered blockers whether one of them hides a point. A socket counts as its position
 * at its layer's rank.
 */
#include "playset/core/stacking/SocketBlockerMap.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

bool SocketBlockerMap::IsBlocked(Socket* socket) {
  return socket && IsBlocked(socket->GetPosition(), socket->GetLayer()->GetRank());
}

bool SocketBlockerMap::IsBlocked(Vector2 point, int rank, bool isEater) {
  bool isBlocked = false;
  // The callback can't end the loop, so after the first hit the short circuit spares the remaining
  // tests.
  m_Blockers.ForEach([&](const SocketBlocker& blocker) {
    isBlocked = isBlocked || (!(isEater && blocker.AllowsEating()) && blocker.IsBlocking(point, rank));
  });
  return isBlocked;
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SocketBlockerMap)
