#pragma once

#include <vector>

#include "playset/characters/wings/BirdWingFlapper.h"
#include "playset/core/spots/ISpotMessageReceiver.h"

namespace KippoPlayset::Pieces {

// Flaps wings while its piece is in one of the spots whose messages are routed to it.
class FlapWhileAttached final : public Engine::Component, public virtual Spots::ISpotMessageReceiver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ReceiveMessage(const Spots::SpotMessage& message) override;

 private:
  std::vector<Engine::Ref<Rigs::Bird::BirdWingFlapper>> m_Flappers;
};

}  // namespace KippoPlayset::Pieces
