#pragma once

#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Sockets {

// Turns each arrival in its sockets, or on the stacks in them, into a force: the jump that the piece made,
// times the mass in the socket that took it. So a piece that is dropped from above pushes a seat down.
class SnappingForce final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The force, and the place of the socket at the bottom of the stack; then the same with that socket.
  Engine::Event<Engine::Vector2, Engine::Vector2> OnForceAt;
  Engine::Event<Engine::Vector2, Socket&> OnForceAtSocket;

  // Those on its object and below, unless the scene names them.
  const Engine::AllInChildren<Socket>& GetSockets() const { return m_Sockets; }

  void OnEnable() override;

 private:
  void OnWillAttachInChildren(Socket&, ISocketable& piece);
  void OnDidAttachInChildren(Socket& socket, ISocketable& piece);

  // The greatest force; 0 means no limit.
  float m_ForceClamp = 0;
  Engine::AllInChildren<Socket> m_Sockets{this};
  // Where the pieces were whose arrivals are under way: one arrival may cause another.
  struct Arrival {
    Engine::Ref<ISocketable> Piece;
    Engine::Vector2 From;
  };
  std::vector<Arrival> m_Arrivals;
};

}  // namespace KippoPlayset::Sockets
