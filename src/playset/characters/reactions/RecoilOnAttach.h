#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/sockets/Socketable.h"

namespace KippoPlayset::Pieces {

// Lets a stack sway in the direction in which the piece on its object or above has snapped onto it.
class RecoilOnAttach final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void RememberPosition();
  void OnDidAttach();
  void ApplyRecoil();

  Engine::InParents<Sockets::Socketable> m_Socketable{this};
  // Before the latest attach.
  Engine::Vector2 m_Position;
  // Back along the snaps since the last step of the sockets.
  Engine::Vector2 m_Recoil;
};

}  // namespace KippoPlayset::Pieces
