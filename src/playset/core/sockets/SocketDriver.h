#pragma once

#include "playset/core/sockets/ISocketDriver.h"
#include "playset/core/sockets/SocketManager.h"
#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Sockets {

// Base of the drivers of one socket: registered with the SocketManager while enabled.
class SocketDriver : public SocketPart, public virtual ISocketDriver {
 public:
  void OnEnable() override { RegisterWith(SocketManager::GetInstance()); }
};

}  // namespace KippoPlayset::Sockets
