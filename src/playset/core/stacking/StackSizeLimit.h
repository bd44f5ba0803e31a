#pragma once

#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Sockets {

// Base of the PruneStackSize classes: keeps the stack in a socket at most MaxSize pieces high. What is too
// much goes to the destination as it is, and nothing snaps onto a full stack. It follows the first piece of
// each socket, so stacks on a floor are limited by one on the top socket of each piece.
class StackSizeLimit : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 protected:
  // For when the scene names no destination. Without any, an error is logged and the piece stays.
  virtual Socket* FindDestination() { return nullptr; }

 private:
  void OnDidAttachInChildren();
  void OnWillDetachInChildren(Socket& socket, ISocketable&);
  void DetachContents(Socket& socket);

  Engine::Ref<Socket> m_Destination;
  Engine::InParents<Socket> m_StackBase{this};
  int m_MaxSize = 1;
};

}  // namespace KippoPlayset::Sockets
