#pragma once

#include <string>

#include "playset/core/flooring/IFloorable.h"
#include "playset/core/grabbing/IDraggable.h"
#include "playset/core/pieces/IEdible.h"
#include "playset/core/pieces/ITrashable.h"
#include "playset/core/sockets/ISocket.h"
#include "playset/core/spots/ISpotMessageRouter.h"

namespace KippoPlayset::Pieces {

// Anything that a child can pick up: food, a hat, a toy, a character. Its GetSocket is the one that it
// carries on top, if it has one.
class IPiece : public virtual Core::IDraggable,
               public virtual Eating::IEdible,
               public virtual Flooring::IFloorable,
               public virtual Sockets::ISocket,
               public virtual Spots::ISpotMessageRouter,
               public virtual Trashing::ITrashable {
 public:
  // The name of its kind (stock-keeping unit), compared exactly. The kinds of a playset are those in its
  // inventory.
  virtual const std::string& GetSKU() const = 0;
};

}  // namespace KippoPlayset::Pieces
