#pragma once

#include "playset/core/sockets/IPieceAcceptor.h"
#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Sockets {

// Base of the acceptors: registered with the SocketManager while enabled, at the priority that the scene
// gives. "Where a piece goes that is let go" in content/templates/playset/README.md has them all, in order.
class PieceAcceptor : public Engine::Component, public virtual IPieceAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c);

  int GetAcceptorPriority() const override { return m_AcceptorPriority; }
  void OnEnable() override;

 private:
  int m_AcceptorPriority = 0;
};

}  // namespace KippoPlayset::Sockets
