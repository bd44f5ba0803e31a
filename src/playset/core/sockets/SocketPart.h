#pragma once

#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Sockets {

// Base of the components that serve one socket: the nearest on their object or above, unless the scene
// names one. Socket::FindPart leads the other way.
class SocketPart : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Socket* GetSocket() const { return m_Socket.Get(); }

 private:
  Engine::InParents<Socket> m_Socket{this};
};

}  // namespace KippoPlayset::Sockets
