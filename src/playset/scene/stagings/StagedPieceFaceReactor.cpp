/*
 * Joins two events into one delayed reaction: the attacher's tells which piece belongs to the
 * mapping on this object, and the staging's starts the wait, after which that piece makes its
 * face. The piece has to be attached after this component is enabled and before the wait ends.
 */
#include "playset/scene/stagings/StagedPieceFaceReactor.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "playset/characters/reactions/TriggerRigReaction.h"

using namespace Engine;

namespace KippoPlayset::Stagings {

void StagedPieceFaceReactor::Declare(ClassBuilder& c) {
  c.Field("Delay", &StagedPieceFaceReactor::m_Delay);
  c.Field("Attacher", &StagedPieceFaceReactor::m_Attacher);
  c.Field("Mapping", &StagedPieceFaceReactor::m_Mapping);
}

void StagedPieceFaceReactor::OnEnable() {
  Subscribe<&PieceAttacher::OnDidAttach, &StagedPieceFaceReactor::OnDidAttach>(m_Attacher);
  Subscribe<&Staging::OnPresented, &StagedPieceFaceReactor::StartReactor>(GetComponentInParents<Staging>());
}

void StagedPieceFaceReactor::OnDidAttach(PieceSocketMapping& mapping, Pieces::IPiece& piece) {
  // The attacher reports its other mappings too. One without a socket raises no event, so m_Piece
  // stays unset.
  if (m_Mapping == &mapping) m_Piece = &piece;
}

FrameTask StagedPieceFaceReactor::TriggerDelayedFaceReaction() {
  // A delay of 0 still waits one frame.
  for (float time = 0; time <= m_Delay; time += Engine::Time::GetFixedStep()) co_await NextFrame();
  if (auto* reaction = Pieces::TriggerRigReaction::FindInstance(m_Piece.Get()))
    reaction->TriggerFaceReaction();
}

}  // namespace KippoPlayset::Stagings

ENGINE_CLASS(KippoPlayset::Stagings::StagedPieceFaceReactor)
