/*
 * Steps a moveable by first setting its velocity and then applying it through Move. The velocity
 * stays on the moveable, so springs and falls build on the previous call. SetTrajectory only sets
 * a starting velocity and leaves the moving to later calls.
 */
#include "playsets/quendle/utilities/Mover.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace Quendle::Utilities {

void Mover::Declare(ClassBuilder& c) {
  c.Field("Response", &Mover::m_Response);
  c.Field("Damping", &Mover::m_Damping);
  c.Field("Gravity", &Mover::m_Gravity);
  c.Field("FreezeX", &Mover::m_FreezeX);
  c.Field("FreezeY", &Mover::m_FreezeY);
}

void Mover::MoveTowards(Moveable& moveable, Vector2 target) const {
  moveable.SetVelocity((target - moveable.GetPosition()) * m_Response);
  Move(moveable);
}

void Mover::SpringTowards(Moveable& moveable, Vector2 target) const {
  moveable.SetVelocity(moveable.GetVelocity() + (target - moveable.GetPosition()) * m_Response);
  Move(moveable);
  // Damped after the move: at 0.2, the next step starts with 80% of this velocity.
  moveable.SetVelocity(moveable.GetVelocity() * (1 - m_Damping));
}

void Mover::Freefall(Moveable& moveable) const {
  moveable.SetVelocity(moveable.GetVelocity() - Vector2(0, m_Gravity * Time::GetFrameStep()));
  Move(moveable);
}

void Mover::Move(Moveable& moveable) const {
  // The stored velocity loses the frozen axis too, so no speed builds up there.
  moveable.SetVelocity(moveable.GetVelocity() * Vector2(m_FreezeX ? 0 : 1, m_FreezeY ? 0 : 1));
  moveable.ApplyVelocity();
}

int Mover::SetTrajectory(Moveable& moveable, Vector2 target) const {
  constexpr float Clearance = 0.7f;
  const float gravity = std::abs(m_Gravity);
  // Without gravity there is no arc, and the divisions below would be by zero; the velocity stays
  // untouched.
  if (gravity == 0) return 0;
  const Vector2 start = moveable.GetPosition();
  // The clearance keeps the peak above both ends, so the time is above zero. With gravity 1 and
  // both ends at height 0, rise is about 1.18 and time about 2.37, which returns 2.
  const float peak = std::max(target.Y, start.Y) + Clearance;
  const float rise = std::sqrt(2 * gravity * (peak - start.Y));
  const float time = rise / gravity + std::sqrt(2 * (peak - target.Y) / gravity);
  moveable.SetVelocity({(target.X - start.X) / time, rise});
  return static_cast<int>(time);
}

}  // namespace Quendle::Utilities

ENGINE_CLASS(Quendle::Utilities::Mover)
