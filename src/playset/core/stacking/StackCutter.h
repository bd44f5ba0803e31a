#pragma once

#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Sockets {

// Base of the components that cut off the part of an arriving stack that reaches where it must not. The piece
// that arrives always stays. What is cut off goes on from where it was before the snap, as fast as it was.
class StackCutter : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 protected:
  // Whether nothing may stand in that socket.
  virtual bool IsCutAt(Socket& socket) = 0;

 private:
  void OnWillAttachInChildren(Socket&, ISocketable& piece);
  void OnDidAttachInChildren(Socket& socket, ISocketable& piece);
  void DetachContents(Socket& socket, Engine::Vector2 jump, Engine::Vector2 velocity);

  Engine::InParents<Socket> m_StackBase{this};
  // Without one, the scene's acceptors decide.
  Engine::Ref<Socket> m_Destination;
  Engine::Vector2 m_PreviousPiecePosition, m_PreviousPieceVelocity;
};

}  // namespace KippoPlayset::Sockets
