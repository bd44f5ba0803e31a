#pragma once

#include "playset/core/flooring/Floorer.h"
#include "playset/core/snapping/SnappingPieceAcceptor.h"

namespace KippoPlayset::Sockets {

// Says what "set down" means: a piece all but touches the spot that it is offered. One acceptor offers the
// free socket that is nearest to the foot, on a place, a head or a thing, by the rules of the
// SnappingPieceAcceptor on its object; there the finger may touch it, too. Another one, with the Air, offers
// the ground.
class SetDownPieceAcceptor final : public PieceAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c);
  Socket* GetAcceptingSocket(ISocketable& piece) override;

 private:
  bool IsJustAboveGround(const ISocketable& piece) const;

  // The floorer of the falling socket, in which a piece goes the last bit to the ground.
  Engine::Ref<Flooring::Floorer> m_Air;
  Engine::OnSelf<SnappingPieceAcceptor> m_Snapping{this};
};

}  // namespace KippoPlayset::Sockets
