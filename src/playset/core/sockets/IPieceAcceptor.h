#pragma once

namespace KippoPlayset::Sockets {

class ISocketable;
class Socket;

// Offers a socket to a piece that has left its own. PieceAcceptor is the usual base.
class IPieceAcceptor {
 public:
  virtual ~IPieceAcceptor() = default;
  // Higher ones are asked first.
  virtual int GetAcceptorPriority() const = 0;
  // Null declines.
  virtual Socket* GetAcceptingSocket(ISocketable& piece) = 0;
};

}  // namespace KippoPlayset::Sockets
