/*
 * Filters the spot messages that reach it and passes arrivals on to the TriggerRigReaction above
 * it.
 */
#include "playset/characters/reactions/FaceReactionOnAttach.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void FaceReactionOnAttach::Declare(ClassBuilder& c) {
  c.Field("TriggerRigReaction", &FaceReactionOnAttach::m_TriggerRigReaction);
}

void FaceReactionOnAttach::ReceiveMessage(const Spots::SpotMessage& message) {
  // Other messages fail the cast first, so the reaction, which must exist, is only touched for an
  // arrival.
  if (dynamic_cast<const Spots::AttachedMessage*>(&message) && !m_TriggerRigReaction->IsNew())
    m_TriggerRigReaction->TriggerFaceReaction();
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::FaceReactionOnAttach)
