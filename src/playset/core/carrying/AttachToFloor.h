#pragma once

#include "playset/core/flooring/IFloorable.h"
#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Sockets {

// Hands each piece of its socket to the socket of a floor as soon as it stands on that floor.
class AttachToFloor final : public SocketPart {
 public:
  void OnEnable() override;

 private:
  void OnDidAttach(Socket& socket, ISocketable& piece);
  void OnDidDetach(Socket&, ISocketable& piece);
  void OnDidApplyFloor(Flooring::Floorable& floorable, Flooring::FloorPoint point);
};

}  // namespace KippoPlayset::Sockets
