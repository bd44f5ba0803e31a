#pragma once

#include "playset/core/sockets/SocketPart.h"
#include "playset/scene/water/PondDriver.h"

namespace KippoPlayset::Spots::Water {

// Watches the pieces that leave its socket, usually the drag socket, and puts them into a pond as soon as
// they move in its water. The watch ends in any other socket than the one to pass through, usually the
// falling one.
class AttachToPond final : public Sockets::SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnWillDetach(Sockets::Socket&, Sockets::ISocketable& piece);
  void OnWillAttach(Sockets::Socket& socket, Sockets::Socketable& piece);
  void OnMove(Core::Moveable& moveable, Engine::Vector2);

  Engine::Ref<Sockets::Socket> m_PassThroughSocket;
  Engine::Ref<PondDriverBase> m_PondDriver;
};

}  // namespace KippoPlayset::Spots::Water
