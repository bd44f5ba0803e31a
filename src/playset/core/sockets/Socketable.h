#pragma once

#include "depth/Layer.h"
#include "engine/core/Event.h"
#include "engine/scene/Lookup.h"
#include "playset/core/motion/Moveable.h"

namespace KippoPlayset::Sockets {

class ISocketable;
class Socket;

// A piece's side of being in a Socket. Its object needs a Moveable and a Layer; what is missing is added.
class Socketable final : public Engine::Component {
 public:
  // GetSocket changes between each "will" and its "did". They come before the socket's own events.
  Engine::Event<Socket&, Socketable&> OnWillAttach, OnDidAttach, OnWillDetach, OnDidDetach;

  // The socket that holds it, or null.
  Socket* GetSocket() const { return m_Socket.Get(); }
  // The lowest piece of the stack that it is in.
  Socketable& GetRoot();
  Core::Moveable* GetMoveable() const { return m_Moveable.Get(); }
  KippoUtils::Depth::Layer* GetLayer() const { return m_Layer.Get(); }

  // It leaves its socket without an event.
  void OnDestroy() override;

 private:
  friend class Socket;

  Engine::Ref<Socket> m_Socket;
  // As which it is held.
  Engine::Ref<ISocketable> m_Piece;
  Engine::OnSelfOrAdded<KippoUtils::Depth::Layer> m_Layer{this};
  Engine::OnSelfOrAdded<Core::Moveable> m_Moveable{this};
};

}  // namespace KippoPlayset::Sockets
