#pragma once

#include "playset/core/sockets/PieceAcceptor.h"

namespace KippoPlayset::Sockets {

// Offers a piece that stands on a floor segment the socket of that floor, held or not. One serves all floors.
class FlooredPieceAcceptor final : public PieceAcceptor {
 public:
  Socket* GetAcceptingSocket(ISocketable& piece) override;
};

}  // namespace KippoPlayset::Sockets
