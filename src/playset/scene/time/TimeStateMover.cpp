/*
 * Springs a moveable towards the transform listed for the time of day. TimeStateChanged picks the
 * target, Step reads its position afresh in each frame, so a target that moves is followed, and
 * Finish lands on it.
 */
#include "playset/scene/time/TimeStateMover.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Time {

void TimeStateMoveTarget::Declare(ClassBuilder& c) {
  c.Field("TimeState", &TimeStateMoveTarget::TimeState);
  c.Field("TargetTransform", &TimeStateMoveTarget::TargetTransform);
}

void TimeStateMover::Declare(ClassBuilder& c) {
  SprungTimeStateTransition::Declare(c);
  c.Field("Moveable", &TimeStateMover::m_Moveable);
  c.Field("Targets", &TimeStateMover::m_Targets);
}

void TimeStateMover::TimeStateChanged(TimeState timeState) {
  for (const TimeStateMoveTarget& target : m_Targets)
    if (target.TimeState == timeState) m_MoveTarget = target.TargetTransform;
  TimeStateTransition::TimeStateChanged(timeState);
}

bool TimeStateMover::Step() {
  if (!m_MoveTarget) return false;
  Vector2 position = m_Moveable->GetPosition();
  // Spring changes position and velocity in place. With a gap of 10, from rest, a response of 0.01
  // and a damping of 0.8, it moves by 0.1 and keeps a velocity of 0.08.
  Vector2 gap = Spring(position, m_Velocity, m_MoveTarget->GetPosition().XY());
  m_Moveable->SetPosition(position);
  return gap.LengthSquared() > 1e-5f || m_Velocity.LengthSquared() > 1e-5f;
}

void TimeStateMover::Finish() {
  // Cleared so that the next glide starts from rest.
  m_Velocity = {};
  if (m_MoveTarget) m_Moveable->SetPosition(m_MoveTarget->GetPosition().XY());
}

}  // namespace KippoPlayset::Time

ENGINE_CLASS(KippoPlayset::Time::TimeStateMover)
