#pragma once

#include "audio/AudioSet.h"
#include "playset/scene/coins/CoinSlot.h"
#include "playset/scene/effects/ParallaxParticles.h"

namespace KippoPlayset::Spots::Coins {

// A coin bank; templates/playset/spots/cash-machine.yaml builds one. While it has coins and its slot is
// empty, it offers one after a pause. A lone coin waits there to be taken, and is swallowed only from under
// another coin. The count includes the coin in the slot, and a coin that was last in this bank comes back to
// the count when it is stashed, wherever that happens.
class CashMachineBase : public CoinSlot {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnCreate() override;
  void OnStart() override;

 protected:
  // Of "Deposit" and "Withdraw".
  virtual float GetVolumeFactor() const { return 1; }

 private:
  void OnAttach(Sockets::Socket& socket, Sockets::ISocketable& piece) override;
  void OnDetach(Sockets::Socket& socket, Sockets::ISocketable& piece) override;
  void OnStashedPiece(Pieces::IPiece& piece);
  void UpdateTimers() override;
  bool IsCoinOnTop() const;
  void SpawnCoin();
  void AddCoins(int count);
  Engine::FrameTask PlayCoinSoundAsync(int oldCount);
  Engine::FrameTask EnableSoundAsync();

  // Seconds of an empty slot before a coin comes.
  float m_DispenseTime = 1;
  int m_StartingCount = 0;
  // With "Deposit" and "Withdraw". Their pitch rises with the count.
  Engine::Ref<KippoAudio::AudioSet> m_Sounds;
  Engine::Ref<Effects::ParallaxParticles> m_Particles;

  float m_TimeSinceDispensed = 0;
  bool m_IsSoundArmed = false;
};

}  // namespace KippoPlayset::Spots::Coins
