#pragma once

#include "playset/characters/eating/IEater.h"
#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Sockets {

// Feeds the next piece that comes into the socket on its object to an eater, and stashes it.
class EdiblePieceSocket final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Null while it has no eater.
  Socket* GetSocket() const { return m_Eater ? m_Socket.Get() : nullptr; }
  // For the next piece only. May be null.
  void SetEater(Eating::IEater* eater);

 private:
  void OnDidAttach(Socket& socket, ISocketable& piece);

  // For the piece that stood on the food.
  Engine::Ref<Socket> m_DetachedPieceSocket;
  Engine::Ref<Eating::IEater> m_Eater;
  Engine::OnSelf<Socket> m_Socket{this};
};

}  // namespace KippoPlayset::Sockets
