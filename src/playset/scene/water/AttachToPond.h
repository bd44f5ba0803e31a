#pragma once

#include "playset/core/sockets/SocketPart.h"
#include "playset/scene/water/PondDriver.h"

namespace KippoPlayset::Spots::Water {

// Watches the pieces that leave its socket, usually the drag socket, and puts them into a pond as soon as
// they fall into its water, or at once when the finger lets go over the pond. The watch ends in any other
// socket than the one to pass through, usually the falling one. What falls in front of the pond stays out of
// it.
class AttachToPond final : public Sockets::SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnWillDetach(Sockets::Socket&, Sockets::ISocketable& piece);
  void OnWillAttach(Sockets::Socket& socket, Sockets::Socketable& piece);
  void OnMove(Core::Moveable& moveable, Engine::Vector2 way);

  Engine::Ref<Sockets::Socket> m_PassThroughSocket;
  Engine::Ref<PondDriverBase> m_PondDriver;
  // How far the pond can be seen below its water line.
  float m_Front = 0;
  // The pieces on their way that a finger let go over the pond.
  Utils::Collections::RefSet<Core::Moveable> m_Aimed;
};

}  // namespace KippoPlayset::Spots::Water
