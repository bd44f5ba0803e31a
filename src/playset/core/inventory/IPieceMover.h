#pragma once

#include "playset/core/pieces/IPiece.h"

namespace KippoPlayset::Pieces {

// Moves pieces that are in no socket for the moment. PieceAudit asks it, so that they do not count as lost.
class IPieceMover {
 public:
  virtual ~IPieceMover() = default;
  virtual bool IsMoving(const IPiece& piece) const = 0;
};

}  // namespace KippoPlayset::Pieces
