#pragma once

#include "playset/core/sockets/IPieceAcceptor.h"
#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Sockets {

// Base of the acceptors: registered with the SocketManager while enabled, at the priority that the scene
// gives. The usual order is grabbed 10, hats 8, edible 7, finger 6, snapping 4, floored 2, dropped 1.
class PieceAcceptor : public Engine::Component, public virtual IPieceAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c);

  int GetAcceptorPriority() const override { return m_AcceptorPriority; }
  void OnEnable() override;

 private:
  int m_AcceptorPriority = 0;
};

}  // namespace KippoPlayset::Sockets
