#pragma once

#include "engine/core/Random.h"
#include "engine/frame/Clock.h"

namespace KippoPlayset::Rigs::Behaviours {

// Comes due at an interval, from a random phase, so that characters do not all notice things in one frame.
class StaggeredTimer {
 public:
  void Start(float interval) {
    m_LastTime = Engine::Time::GetPhysicsTime() - Engine::Random::Value() * interval;
  }
  // True once for each interval.
  bool TakeTurn(float interval) {
    float now = Engine::Time::GetPhysicsTime();
    if (now - m_LastTime <= interval) return false;
    m_LastTime = now;
    return true;
  }

 private:
  float m_LastTime = 0;
};

}  // namespace KippoPlayset::Rigs::Behaviours
