#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "playset/characters/reactions/PieceParts.h"
#include "playset/characters/rigs/MotionReactors.h"

namespace KippoPlayset::Pieces {

// Splays the legs on its object and below while its piece is on a seat.
class TiltSittingLegs final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // Null for null, and for a piece that has none.
  static TiltSittingLegs* FindInstance(const Sockets::ISocketable* piece) {
    return FindOwnPart<TiltSittingLegs>(piece);
  }

  Sockets::ISocketable* GetPiece() const { return m_Piece.Get(); }

  // Locked legs are at their rest angles, and no motion swings them.
  void Lock();
  void Unlock();
  void Hide();
  void Show();

  void OnEnable() override;

 private:
  void OnDidAttach(Sockets::Socket& socket, Sockets::Socketable& socketable);
  void Untilt();

  // In degrees.
  float m_TiltAngle = 0;
  Engine::InParents<Sockets::ISocketable> m_Piece{this};
  Engine::AllInChildren<Core::RotationSpring> m_Springs{this};
  Engine::AllInChildren<Rigs::RotatingMotionReactor> m_MotionReactors{this};
  Engine::AllInChildren<Engine::MeshRenderer> m_Renderers{this};
};

}  // namespace KippoPlayset::Pieces
