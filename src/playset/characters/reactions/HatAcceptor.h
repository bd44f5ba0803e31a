#pragma once

#include "playset/core/inventory/PieceSKUList.h"
#include "playset/core/snapping/SnappingPieceAcceptor.h"

namespace KippoPlayset::Pieces {

// Offers a hat the bare head of the character on whose face a finger lets it go, wherever the finger holds
// the hat. Where one face is before another, the nearer head gets it. What is set down on a thing beside a
// face stays there. It works on the sockets of the SnappingPieceAcceptor on its object, by the rules of that
// one. A place behind that character is not asked then, if its acceptor has a lower priority.
class HatAcceptor final : public Sockets::PieceAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c);
  Sockets::Socket* GetAcceptingSocket(Sockets::ISocketable& piece) override;

 private:
  bool IsHat(const Sockets::ISocketable& piece) const;
  bool IsSetDownOnThing(Sockets::ISocketable& piece) const;

  // The kinds that are hats.
  std::vector<Engine::Ref<PieceSKUList>> m_Hats;
  Engine::OnSelf<Sockets::SnappingPieceAcceptor> m_Snapping{this};
};

}  // namespace KippoPlayset::Pieces
