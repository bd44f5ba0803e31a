#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/behaviours/RigBehaviourMessage.h"
#include "playset/scene/time/TimeStateManager.h"

namespace KippoPlayset::Time {

// Sends the character on its object or below to sleep when night comes, and wakes it by day.
class TimeStateSleeper final : public Engine::Component, public virtual ITimeStateListener {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override { RegisterWith(TimeStateManager::GetInstance()); }
  void TimeStateChanged(TimeState timeState) override;

 private:
  Engine::InChildren<Rigs::Behaviours::IRigBehaviourMessageDispatcher> m_MessageDispatcher{this};
};

}  // namespace KippoPlayset::Time
