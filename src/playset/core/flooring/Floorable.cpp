/*
 * A landing goes through ApplyFloorPoint, which puts the foot on the point and remembers the
 * floor. After that, a move makes ApplyCurrentFloor ask the same floor for the point at the foot's
 * x, and the piece is either put back on it or leaves it. The velocity is the way of one step, so
 * the foot minus the velocity is where the step began.
 */
#include "playset/core/flooring/Floorable.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Flooring {
namespace {

// A step is taken to have begun this much higher. Else rounding lets a slow piece that starts right on the
// floor slip through it.
constexpr Vector2 StepSlack{0, 2e-5f};

}  // namespace

void Floorable::Declare(ClassBuilder& c) { c.Field("Figure", &Floorable::m_Figure); }

void Floorable::OnEnable() {
  Subscribe<&Core::Moveable::OnDidMove, &Floorable::ApplyCurrentFloor>(GetMoveable());
}

Core::FootAnchor* Floorable::GetFootAnchor() const {
  if (!m_FootAnchor && m_Alignable) m_FootAnchor = m_Alignable->GetAnchor<Core::FootAnchor>();
  return m_FootAnchor.Get();
}

void Floorable::ApplyFloor(IFloor* floor) {
  if (!floor || !CanStand()) return;
  Vector2 foot = GetFootAnchor()->GetPosition(), velocity = GetMoveable()->GetVelocity();
  // With the foot at y -0.1 and a velocity of -0.3, the step began at 0.2 and so crossed a floor
  // at 0.
  FloorPoint point = floor->GetFloorBetween(foot - velocity + StepSlack, foot);
  // A positive product means that the piece is moving up through the floor, which must not catch
  // it.
  if (Vector2::Dot(velocity, point.Normal) <= 0) ApplyFloorPoint(point);
}

void Floorable::SnapToFloor(IFloor* floor) {
  if (floor && CanStand()) ApplyFloorPoint(floor->GetFloorAt(GetMoveable()->GetPosition().X));
}

void Floorable::ApplyFloorPoint(FloorPoint point) {
  if (!point.Floor || !CanStand()) return;
  OnWillApplyFloor.Raise(*this, point);
  StandOn(point);
  m_CurrentFloor = point.Floor;
  OnDidApplyFloor.Raise(*this, point);
}

void Floorable::StandOn(FloorPoint point) {
  m_IsAligning = true;
  m_Alignable->AlignAnchorWithPoint(GetFootAnchor(), point.Position);
  Vector2 velocity = GetMoveable()->GetVelocity();
  // Only the part along the normal goes, so a piece goes on sliding: on level floor (2, -3)
  // becomes (2, 0).
  GetMoveable()->SetVelocity(velocity - Vector2::Dot(velocity, point.Normal) * point.Normal);
  m_IsAligning = false;
}

void Floorable::ApplyCurrentFloor() {
  if (m_IsAligning || !m_CurrentFloor || !CanStand()) return;
  Vector2 foot = GetFootAnchor()->GetPosition();
  FloorPoint point = m_CurrentFloor->GetFloorAt(foot.X);
  // A foot below the floor is lifted back. One that is 0.00004 above rounds to 0 and is put down
  // again, while 0.001 above means that it has left.
  if (point.Floor && RoundToFloorPrecision(foot.Y - point.Position.Y) <= 0) return StandOn(point);
  LeaveFloor(point);
}

void Floorable::LeaveFloor(FloorPoint point) {
  if (!m_CurrentFloor) return;
  // Cleared before the event, so that a listener may land the piece on another floor without that
  // being wiped afterwards.
  ClearFloor();
  OnDidLeaveFloor.Raise(*this, point);
}

}  // namespace KippoPlayset::Flooring

ENGINE_CLASS(KippoPlayset::Flooring::Floorable)
