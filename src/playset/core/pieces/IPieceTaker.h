#pragma once

#include "playset/core/pieces/IPiece.h"

namespace KippoPlayset::Pieces {

// A machine that does something with certain pieces, and nothing with all others.
class IPieceTaker {
 public:
  virtual ~IPieceTaker() = default;
  virtual bool Takes(const IPiece& piece) const = 0;
};

}  // namespace KippoPlayset::Pieces
