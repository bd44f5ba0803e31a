#pragma once

#include "playset/core/sockets/PieceAcceptor.h"

namespace KippoPlayset::Sockets {

// Offers the falling socket, the nearest on its object or above, to every piece that is neither held nor on
// a floor. It is the fallback: without it such a piece hangs in the air for good.
class DroppedPieceAcceptor final : public PieceAcceptor {
 public:
  Socket* GetAcceptingSocket(ISocketable& piece) override;

 private:
  Engine::InParents<Socket> m_Socket{this};
};

}  // namespace KippoPlayset::Sockets
