#pragma once

#include "playset/core/sockets/Socket.h"
#include "playset/scene/toggles/Toggle.h"
#include "playsets/vimmel/hall/SortOrderOffset.h"

namespace Vimmel::Spots {

// The X-ray gate. Its toggle advances when its socket is taken and when it is left, and every piece of the
// stack in it that has a SortOrderOffset gets the gate's. So a bag's inside, which is otherwise drawn behind
// all else, comes to the front.
class XRayDriver final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnAttachInChildren(KippoPlayset::Sockets::Socket& socket, KippoPlayset::Sockets::ISocketable& piece);
  void OnDetachInChildren(KippoPlayset::Sockets::Socket& socket, KippoPlayset::Sockets::ISocketable& piece);

  Engine::InChildren<KippoPlayset::Toggles::Toggle> m_Toggle{this};
  Engine::InChildren<KippoPlayset::Sockets::Socket> m_Socket{this};
  Engine::OnSelf<Rendering::SortOrderOffset> m_SortOrderOffset{this};
};

}  // namespace Vimmel::Spots
