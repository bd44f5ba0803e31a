#pragma once

#include "audio/AudioSet.h"
#include "playsets/kestrow/road/creatures/Creature.h"

namespace Kestrow::Driving::Interactive {

// Plays its animation "Hit" when it is tapped, and once each time the vehicle comes near. Else it shows
// "Idle".
class Bystander : public Creature {
 public:
  enum class State { Unknown = 0, Standing = 1, Hit = 2, Die = 3 };

  static void Declare(Engine::ClassBuilder& c);

  State GetCurrentState() const { return m_CurrentState; }
  void SetState(State state);

  void OnStart() override { SetState(State::Standing); }
  void OnFrame() override;

 protected:
  virtual void OnHit() {}

 private:
  void OnTouchDown() override;
  void WatchVehicle();

  float m_ReactionDistance = 2;

  State m_CurrentState = State::Unknown;
  bool m_HasAnsweredVehicle = false;
};

class CloudMonster final : public Bystander {};

class Goat final : public Bystander {};

// It also says "PopUp".
class Burrowkin final : public Bystander {
 private:
  void OnHit() override;

  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
};

}  // namespace Kestrow::Driving::Interactive
