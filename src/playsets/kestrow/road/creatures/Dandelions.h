#pragma once

#include "playsets/kestrow/road/creatures/Creature.h"

namespace Kestrow::Driving::Interactive {

// Marks the object whose particles are the seeds.
class DandelionParticles final : public Engine::Component {};

// Plays its animation "Hit" once each time the vehicle passes, and sheds its seeds in frame 1 of it. It has
// no touch area.
class Dandelions final : public Creature {
 public:
  enum class State { Unknown = 0, Idle = 1, Hit = 2 };

  State GetCurrentState() const { return m_CurrentState; }
  void OnFrame() override;

 private:
  void OnTouchDown() override {}
  void SetState(State state);

  Engine::InChildren<DandelionParticles> m_Seeds{this};
  State m_CurrentState = State::Unknown;
  bool m_WasHit = false;
};

}  // namespace Kestrow::Driving::Interactive
