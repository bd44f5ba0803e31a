#pragma once

#include "playset/characters/reactions/PieceParts.h"
#include "playset/characters/rigs/MotionReactors.h"
#include "playset/characters/rigs/PartDriver.h"

namespace KippoPlayset::Pieces {

// Keeps the legs on its object and below straight while its piece stands on a floor or in a socket.
class LockStandingLegs final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // Null for null, and for a piece that has none.
  static LockStandingLegs* FindInstance(Sockets::ISocketable* piece) {
    return FindOwnPart<LockStandingLegs>(piece);
  }

  Sockets::ISocketable* GetPiece() const { return m_Piece.Get(); }
  void Lock();
  void Unlock();

  void OnEnable() override;

 private:
  void OnDidAttach(Sockets::Socket& socket, Sockets::Socketable& socketable);
  void OnDidDetach();

  Engine::InParents<Sockets::ISocketable> m_Piece{this};
  Engine::AllInChildren<Rigs::RotatingMotionReactor> m_MotionReactors{this};
  Engine::AllInChildren<Rigs::PartDriver> m_PartDrivers{this};
};

}  // namespace KippoPlayset::Pieces
