#pragma once

#include "audio/AudioSetElementCollection.h"
#include "playset/scene/coins/CoinSlot.h"

namespace KippoPlayset::Spots::Coins {

// A till; templates/playset/spots/cash-register.yaml builds one. It swallows every coin, rings, and counts
// them until none has come for a while.
class CashRegisterBase : public CoinSlot {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  void UpdateTimers() override;
  void OnSwallowed(Pieces::IPiece&) override;

  Engine::Ref<KippoAudio::AudioSetElementCollection> m_Sounds;
  // Seconds after the last coin until it shows 0 again.
  float m_DisplayTimeout = 8;

  float m_DisplayResetTimer = 0;
};

}  // namespace KippoPlayset::Spots::Coins
