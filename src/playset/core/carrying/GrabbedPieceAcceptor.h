#pragma once

#include "playset/core/sockets/PieceAcceptor.h"

namespace KippoPlayset::Sockets {

// Offers the drag socket, the nearest on its object or above, to every piece that a finger holds. It must
// rank above all others.
class GrabbedPieceAcceptor final : public PieceAcceptor {
 public:
  Socket* GetAcceptingSocket(ISocketable& piece) override;

 private:
  Engine::InParents<Socket> m_Socket{this};
};

}  // namespace KippoPlayset::Sockets
