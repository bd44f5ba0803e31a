/*
 * Climbs a stack of riders by recursion and lets each roll for its own reaction.
 */
#include "playsets/glimmet/riding/Riders.h"

#include "engine/core/Random.h"
#include "playset/characters/reactions/TriggerRigReaction.h"

using namespace Engine;
using namespace KippoPlayset::Sockets;

namespace Glimmet::Spots {

void Riders::TriggerFaceReactions(const Socket* socket, float probability) {
  if (!socket || socket->IsEmpty()) return;
  // Going up before this piece's own roll puts the top first; a null or empty socket ends the
  // climb.
  TriggerFaceReactions(socket->GetChildSocket(), probability);
  auto* reaction = KippoPlayset::Pieces::TriggerRigReaction::FindInstance(socket->GetFirstContent());
  if (reaction && Random::Value() < probability) reaction->TriggerFaceReaction();
}

}  // namespace Glimmet::Spots
