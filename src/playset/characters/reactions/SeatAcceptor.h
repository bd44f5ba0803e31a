#pragma once

#include "playset/core/snapping/SnappingPieceAcceptor.h"

namespace KippoPlayset::Pieces {

// A SnappingPieceAcceptor that also offers a character the Seat on which only things lie, as if it were
// empty, and not the place on top of them.
class SeatAcceptor final : public Sockets::SnappingPieceAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c) { SnappingPieceAcceptor::Declare(c); }
  bool IsFreeFor(Sockets::Socket& socket, const Sockets::ISocketable& piece) const override;
};

}  // namespace KippoPlayset::Pieces
