#pragma once

#include "playset/characters/eating/EaterMap.h"
#include "playset/core/snapping/FingerPieceAcceptor.h"

namespace KippoPlayset::Pieces {

// Offers food that is set down on a head, a thing, a place or the ground just that, though a mouth is near.
// It stands between two EdiblePieceAcceptors: the one that is asked before it takes what is let go right at a
// mouth, the one behind it what was let go anywhere near. It works on the sockets of the
// SnappingPieceAcceptor on its object, by the rules of that one.
class SetDownFoodAcceptor final : public Sockets::PieceAcceptor {
 public:
  static void Declare(Engine::ClassBuilder& c);
  Sockets::Socket* GetAcceptingSocket(Sockets::ISocketable& piece) override;

 private:
  // A finger that slips off a mouth may leave the food on the ground below it, or just above.
  bool IsNearMouth(const Sockets::ISocketable& piece) const;

  // Takes food that is let go just above the ground, and has yet to fall.
  Engine::Ref<Sockets::Socket> m_Air;
  // Of the foot from a socket, in scene units.
  float m_DistanceLimit = 0;
  // On the ground, and just above it, food counts as set down when it is farther than this from any mouth.
  float m_MouthDistance = 0;
  Engine::InParents<Eating::EaterMap> m_EaterMap{this};
  Engine::OnSelf<Sockets::FingerPieceAcceptor> m_Finger{this};
  Engine::OnSelf<Sockets::SnappingPieceAcceptor> m_Snapping{this};
};

}  // namespace KippoPlayset::Pieces
