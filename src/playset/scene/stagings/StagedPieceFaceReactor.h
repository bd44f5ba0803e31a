#pragma once

#include "playset/scene/stagings/Staging.h"

namespace KippoPlayset::Stagings {

// Lets the character of the PieceSocketMapping on its object make a face, a moment after the scene has opened
// with the Staging above.
class StagedPieceFaceReactor final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void StartReactor() { StartTask(TriggerDelayedFaceReaction()); }
  void OnEnable() override;

 private:
  void OnDidAttach(PieceSocketMapping& mapping, Pieces::IPiece& piece);
  Engine::FrameTask TriggerDelayedFaceReaction();

  // In seconds.
  float m_Delay = 0;
  Engine::InParents<PieceAttacher> m_Attacher{this};
  Engine::OnSelf<PieceSocketMapping> m_Mapping{this};
  Engine::Ref<Pieces::IPiece> m_Piece;
};

}  // namespace KippoPlayset::Stagings
