#pragma once

#include "playset/characters/eating/EaterMap.h"
#include "playset/characters/eating/EdiblePieceSocket.h"
#include "playset/core/sockets/PieceAcceptor.h"
#include "playset/core/stacking/SocketBlockerMap.h"

namespace KippoPlayset::Sockets {

// Offers food that is let go gently near an open mouth to the nearest one that nothing hides. Distances count
// from the food's look target; without one it is declined.
class EdiblePieceAcceptor final : public PieceAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c);
  Socket* GetAcceptingSocket(ISocketable& piece) override;

 private:
  Eating::IEater* FindEater(ISocketable& piece) const;
  bool CanReach(const Eating::IEater& eater, const Socketable& food) const;

  float m_DistanceLimit = 1.2f;
  // Units per step.
  float m_SpeedLimit = 0.25f;
  Engine::Ref<EdiblePieceSocket> m_EdiblePieceSocket;
  Engine::Ref<Eating::EaterMap> m_EaterMap;
  Engine::Ref<SocketBlockerMap> m_BlockerMap;
};

}  // namespace KippoPlayset::Sockets
