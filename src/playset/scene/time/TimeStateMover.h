#pragma once

#include <vector>

#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"
#include "playset/core/motion/Moveable.h"
#include "playset/scene/time/TimeStateTransition.h"

namespace KippoPlayset::Time {

struct TimeStateMoveTarget {
  static void Declare(Engine::ClassBuilder& c);
  Time::TimeState TimeState = Time::TimeState::Day;
  Engine::Ref<Engine::Transform> TargetTransform;
};

// Glides a moveable to its place for the time of day. Of two places for one time the last holds; without one
// it keeps to the place that it had.
class TimeStateMover final : public SprungTimeStateTransition {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void TimeStateChanged(TimeState timeState) override;

 private:
  bool Step() override;
  void Finish() override;

  Engine::OnSelf<Core::Moveable> m_Moveable{this};
  std::vector<TimeStateMoveTarget> m_Targets;
  Engine::Ref<Engine::Transform> m_MoveTarget;
  Engine::Vector2 m_Velocity;
};

}  // namespace KippoPlayset::Time
