#pragma once

#include "playset/scene/stagings/PieceAttacher.h"

namespace KippoPlayset::Stagings {

// One opening of a scene: the pieces of the PieceAttacher on its object or below, and where the view comes to
// rest.
class Staging final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // The scene opens with this one. Its StagedPieceFaceReactors listen.
  Engine::Event<> OnPresented;

  Engine::Vector2 GetProjectorPosition() const { return {m_ProjectorPosition, 0}; }
  void AttachPieces() const {
    if (m_Attacher) m_Attacher->AttachMappedPieces();
  }
  void StartReactors() const { OnPresented.Raise(); }

 private:
  float m_ProjectorPosition = 0;
  Engine::InChildren<PieceAttacher> m_Attacher{this};
};

}  // namespace KippoPlayset::Stagings
