#pragma once

#include "playset/core/inventory/PieceSKUList.h"
#include "playset/core/snapping/SnappingPieceAcceptor.h"

namespace KippoPlayset::Pieces {

// Offers a hat the bare head of the character on whose face a finger lets it go, wherever the finger holds
// the hat. Where one face is before another, the nearer head gets it. It works on the sockets of the
// SnappingPieceAcceptor on its object, by the rules of that one.
class HatAcceptor final : public Sockets::PieceAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c);
  Sockets::Socket* GetAcceptingSocket(Sockets::ISocketable& piece) override;

 private:
  bool IsHat(const Sockets::ISocketable& piece) const;

  // The kinds that are hats.
  std::vector<Engine::Ref<PieceSKUList>> m_Hats;
  // Half the size of the face, in scene units, and the least that it is for a finger, in millimetres.
  Engine::Vector2 m_Extents;
  float m_MinExtent = 0;
  Engine::OnSelf<Sockets::SnappingPieceAcceptor> m_Snapping{this};
};

}  // namespace KippoPlayset::Pieces
