#pragma once

#include "playset/core/sockets/Socket.h"

namespace Vimmel::Spots {

// Sorts what leaves the belt. Trash is tossed up in the Socket of this object, and stashed once it has fallen
// below that. All else is thrown clear, also what stands on trash or is put on it in mid-air.
class CarouselOutlet final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Null is ignored.
  void Add(KippoPlayset::Sockets::ISocketable* piece);
  // One step.
  void UpdateOutlet();

  void OnEnable() override;

 private:
  void Eject(KippoPlayset::Sockets::ISocketable* piece, Engine::Vector2 velocity) const;
  bool IsStackBelowOutlet(KippoPlayset::Sockets::ISocketable& piece) const;
  void OnStack(KippoPlayset::Sockets::Socket& socket, KippoPlayset::Sockets::ISocketable& piece);

  // The falling socket.
  Engine::Ref<KippoPlayset::Sockets::Socket> m_NonTrashDestination;
  // What is thrown clear flies to the right at up to this speed.
  float m_EjectVelocityRange = 0;
  float m_TossedHeight = 0, m_Gravity = 0;
  Engine::OnSelf<KippoPlayset::Sockets::Socket> m_Socket{this};
};

}  // namespace Vimmel::Spots
