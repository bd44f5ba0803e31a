#pragma once

#include "playset/core/inventory/PieceSKUList.h"
#include "playset/core/proximity/SocketProximityMap.h"
#include "playset/core/sockets/PieceAcceptor.h"
#include "playset/core/stacking/SocketBlockerMap.h"

namespace KippoPlayset::Pieces {

// Offers a hat the bare head of the character on whose face a finger lets it go, wherever the finger holds
// the hat. A place behind that character is not asked then, if its acceptor has a lower priority.
class HatAcceptor final : public Sockets::PieceAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c);
  Sockets::Socket* GetAcceptingSocket(Sockets::ISocketable& piece) override;

 private:
  bool IsHat(const Sockets::ISocketable& piece) const;

  // The kinds that are hats.
  std::vector<Engine::Ref<PieceSKUList>> m_Hats;
  // Units per step.
  float m_SpeedLimit = 0.4f;
  std::vector<Engine::Ref<Sockets::SocketProximityMap>> m_ProximityMaps;
  Engine::Ref<Sockets::SocketBlockerMap> m_BlockerMap;
};

}  // namespace KippoPlayset::Pieces
