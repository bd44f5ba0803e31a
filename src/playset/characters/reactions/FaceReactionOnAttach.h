#pragma once

#include "playset/characters/reactions/TriggerRigReaction.h"
#include "playset/core/spots/ISpotMessageReceiver.h"

namespace KippoPlayset::Pieces {

// Pulls a face on arriving at the spots whose messages are routed to it, but not for the place that it has
// when the scene opens.
class FaceReactionOnAttach final : public Engine::Component, public virtual Spots::ISpotMessageReceiver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ReceiveMessage(const Spots::SpotMessage& message) override;

 private:
  Engine::InParents<TriggerRigReaction> m_TriggerRigReaction{this};
};

}  // namespace KippoPlayset::Pieces
