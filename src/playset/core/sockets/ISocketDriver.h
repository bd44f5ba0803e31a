#pragma once

namespace KippoPlayset::Sockets {

// Moves the pieces in a socket, one step in each frame. SocketDriver is the usual base.
class ISocketDriver {
 public:
  virtual ~ISocketDriver() = default;
  // Higher ones step first.
  virtual int GetDriverPriority() const { return 0; }
  virtual void UpdateDriver() = 0;
};

}  // namespace KippoPlayset::Sockets
