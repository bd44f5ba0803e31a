#pragma once

#include "audio/AudioSet.h"
#include "playsets/kestrow/road/creatures/Creature.h"

namespace Kestrow::Driving::Interactive {

// Pops when it is tapped or the vehicle reaches it, and is gone when its animation "Hit" has played, which
// must start by itself. A second tap ends it at once.
class Balloon final : public Creature {
 public:
  enum class State { Unknown = 0, Idle = 1, Hit = 2, Die = 3 };

  static void Declare(Engine::ClassBuilder& c);

  void SetState(State state);
  void OnFrame() override;

 private:
  void OnTouchDown() override;
  void PlayPop();

  float m_ReactionDistance = 1;

  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  State m_CurrentState = State::Unknown;
};

}  // namespace Kestrow::Driving::Interactive
