#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/behaviours/RigBehaviourMessage.h"
#include "playset/scene/time/TimeStateManager.h"

namespace Glimmet::Rigs {

// Lets the character on its object or below sleep by day, and wakes it at night. It begins asleep.
class OwlSleeper final : public Engine::Component, public virtual KippoPlayset::Time::ITimeStateListener {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void OnDisable() override { StopAllTasks(); }
  void TimeStateChanged(KippoPlayset::Time::TimeState timeState) override;

 private:
  Engine::FrameTask FallAsleep();

  Engine::InChildren<KippoPlayset::Rigs::Behaviours::IRigBehaviourMessageDispatcher> m_MessageDispatcher{
      this};
};

}  // namespace Glimmet::Rigs
