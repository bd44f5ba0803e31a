/*
 * Makes a moveable follow a dock. ResetAnchor records where both are; each update of the dock then
 * runs ApplyAnchor, which works out the target from that record and the dock's present transform.
 * Position closes a share of the remaining gap, while turn and scale are computed afresh from the
 * recorded values and so do not drift.
 */
#include "playset/characters/rigs/MoveableAnchor.h"

#include "engine/core/Fields.h"
#include "playset/characters/rigs/Following.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void MoveableAnchor::Declare(ClassBuilder& c) {
  c.Field("Dock", &MoveableAnchor::m_Dock);
  c.Field("Moveable", &MoveableAnchor::m_Moveable);
  c.Field("PositionTracking", &MoveableAnchor::m_PositionTracking);
  c.Field("RotationTracking", &MoveableAnchor::m_RotationTracking);
  c.Field("ScaleTracking", &MoveableAnchor::m_ScaleTracking);
}

void MoveableAnchor::OnEnable() {
  ResetAnchor();
  Subscribe<&IDock::OnDidUpdate, &MoveableAnchor::ApplyAnchor>(m_Dock);
}

void MoveableAnchor::SetDock(IDock* dock) {
  auto* moveableDock = As<MoveableDock>(dock);
  // Setting the same dock again keeps the recorded place instead of taking a new one.
  if (m_Dock == moveableDock) return;
  bool wasEnabled = IsEnabled();
  // Going through disabled makes OnEnable run again, which records the place on the new dock and
  // subscribes to it.
  SetEnabled(false);
  m_Dock = moveableDock;
  // An anchor that was off stays off, even if it was a missing dock that switched it off; the
  // caller then has to enable it.
  SetEnabled(wasEnabled && moveableDock);
}

void MoveableAnchor::ResetAnchor() {
  if (!m_Dock || !m_Moveable) return;
  const Transform &dock = m_Dock->GetTransform(), &part = m_Moveable->GetTransform();
  // Kept in the dock's space, so that the point travels with the dock's move, turn and scale.
  m_AnchorPoint = dock.PointFromScene(m_Moveable->GetPosition()).XY();
  m_AnchorRotation = part.GetAngle();
  m_AnchorScale = part.GetLocalScale().XY();
  m_DockRotation = dock.GetAngle();
  m_DockScale = dock.GetLocalScale().XY();
}

void MoveableAnchor::ApplyAnchor() {
  if (m_Dock && m_Moveable) {
    Transform &dock = m_Dock->GetTransform(), &part = m_Moveable->GetTransform();
    // With a tracking of 0.5, a gap of 4 shrinks to 2 and then to 1 while the dock rests.
    MoveTowardsAnchor(*m_Moveable, dock.PointToScene(m_AnchorPoint).XY(), m_PositionTracking);
    // If the dock turns from 10 to 40 degrees at a tracking of 0.5, the part gets its recorded
    // angle plus 15.
    if (m_RotationTracking > 0)
      part.SetAngle(m_AnchorRotation + GetShareOfTurn(dock.GetAngle() - m_DockRotation, m_RotationTracking));
    // A dock that was flat at the reset has no growth to divide out, so the part keeps its scale.
    if (m_ScaleTracking > 0 && m_DockScale.X != 0 && m_DockScale.Y != 0) {
      Vector2 growth(dock.GetLocalScale().X / m_DockScale.X, dock.GetLocalScale().Y / m_DockScale.Y);
      // A dock grown from 1 to 3 at a tracking of 0.5 doubles the part's recorded scale.
      part.SetLocalScale(Vector3(m_AnchorScale * Vector2::Lerp({1, 1}, growth, m_ScaleTracking), 1));
    }
  }
  m_OnDidApplyAnchor.Raise(*this);
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::MoveableAnchor)
