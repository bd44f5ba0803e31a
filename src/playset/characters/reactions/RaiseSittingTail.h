#pragma once

#include "playset/characters/reactions/PieceParts.h"
#include "playset/core/rotation/RotationSpring.h"

namespace KippoPlayset::Pieces {

// Lifts the tail whose spring is on its object or below while its piece is on a seat.
class RaiseSittingTail final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnDidAttach(Sockets::Socket& socket, Sockets::Socketable& socketable);
  void Lower() { SetRaised(false); }
  void SetRaised(bool isRaised);

  // In degrees.
  float m_RaiseAngle = 0;
  // A factor on how far it may swing meanwhile; 0 counts as 1.
  float m_RangeScale = 1;
  Engine::InParents<Sockets::ISocketable> m_Piece{this};
  Engine::InChildren<Core::RotationSpring> m_RotationSpring{this};
  bool m_IsRaised = false;
};

}  // namespace KippoPlayset::Pieces
