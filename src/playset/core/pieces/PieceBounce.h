#pragma once

#include "playset/core/pieces/IPiece.h"
#include "playset/core/scaling/StretchSpring.h"
#include "playset/core/spots/ISpotDriver.h"

namespace KippoPlayset::Pieces {

// How a piece without a rig answers: the StretchSpring on this object is squashed when the piece is touched,
// snaps or lands. It is stepped only until it has come to rest, so pieces that lie about cost nothing.
class PieceBounce final : public Engine::Component, public virtual Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;
  void OnDisable() override;
  void UpdateDriver() override;

 private:
  void OnGrab();
  void OnDidAttach(Sockets::Socket& socket, Sockets::Socketable&);
  void OnWillApplyFloor();
  void Squash(float force);
  void Rest();

  Engine::InParents<IPiece> m_Piece{this};
  Engine::OnSelf<Core::StretchSpring> m_Spring{this};
  // What the spring stretches.
  Engine::InParents<Core::Stretchable> m_Body{this};
  // Of a touch and of a snap; and of a landing, for each unit of speed.
  float m_TouchForce = 0.05f;
  float m_LandingForce = 0.3f;
  // Audio objects. A snap is heard only of a piece that the child has touched, not of one that is set up.
  Engine::Ref<Engine::SceneObject> m_GrabAudio, m_SnapAudio;
  bool m_IsMoving = false;
};

}  // namespace KippoPlayset::Pieces
