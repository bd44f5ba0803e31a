#pragma once

#include "engine/core/Registration.h"
#include "playset/collections/RefSet.h"
#include "playset/core/sockets/Socket.h"
#include "playset/core/stacking/SocketBlocker.h"

namespace KippoPlayset::Sockets {

// Knows the enabled blockers below its object.
class SocketBlockerMap final : public Engine::Component {
 public:
  void Add(SocketBlocker& blocker) { m_Blockers.Add(blocker); }
  void Remove(SocketBlocker& blocker) { m_Blockers.Remove(blocker); }
  using Registration = Engine::AddAndRemove<&SocketBlockerMap::Add, &SocketBlockerMap::Remove>;

  bool IsBlocked(Socket* socket);
  // The rank is that of the layer on which the point lies.
  bool IsBlocked(Engine::Vector2 point, int rank) { return IsBlocked(point, rank, false); }
  // Blockers that allow eating do not count.
  bool IsEaterBlocked(Engine::Vector2 point, int rank) { return IsBlocked(point, rank, true); }

 private:
  bool IsBlocked(Engine::Vector2 point, int rank, bool isEater);

  Utils::Collections::RefSet<SocketBlocker> m_Blockers;
};

}  // namespace KippoPlayset::Sockets
