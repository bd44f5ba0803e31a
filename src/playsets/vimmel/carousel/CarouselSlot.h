#pragma once

#include "playset/core/sockets/Socket.h"

namespace Vimmel::Spots {

// One place on the baggage belt: the Moveable and the Socket of its object.
class CarouselSlot final : public Engine::Component {
 public:
  KippoPlayset::Core::Moveable& GetMoveable() const { return *m_Moveable; }
  KippoPlayset::Sockets::Socket& GetSocket() const { return *m_Socket; }

 private:
  Engine::OnSelf<KippoPlayset::Core::Moveable> m_Moveable{this};
  Engine::OnSelf<KippoPlayset::Sockets::Socket> m_Socket{this};
};

}  // namespace Vimmel::Spots
