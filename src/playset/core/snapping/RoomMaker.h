#pragma once

#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Sockets {

// Base of the components, on the object of a socket, that keep its place open for the pieces that it is there
// for: what merely lies there makes room.
class RoomMaker : public SocketPart {
 public:
  // The socket, here or up the stack, that takes the piece although it is not empty; or null.
  virtual Socket* FindPlaceFor(const ISocketable& piece) const = 0;
};

}  // namespace KippoPlayset::Sockets
