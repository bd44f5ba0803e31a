/*
 * Records where the moveable sits in the dock's straight space, then puts it back there through
 * the bend whenever the dock raises its update. The recorded angle and scale stay the base for
 * each update, so tracked turns and scales do not pile up.
 */
#include "playset/characters/bendy/BendyAnchor.h"

#include "engine/core/Fields.h"
#include "playset/characters/rigs/Following.h"

using namespace Engine;

namespace KippoPlayset::Effects::Bendy {

void BendyAnchor::Declare(ClassBuilder& c) {
  c.Field("Dock", &BendyAnchor::m_Dock);
  c.Field("Moveable", &BendyAnchor::m_Moveable);
  c.Field("RotationTracking", &BendyAnchor::m_RotationTracking);
  c.Field("ScaleTracking", &BendyAnchor::m_ScaleTracking);
}

void BendyAnchor::OnEnable() {
  // Comes before subscribing, so that no update can pull the moveable to an anchor point not yet
  // recorded.
  RefreshAnchorPoint();
  Subscribe<&BendyDock::OnDidUpdate, &BendyAnchor::ApplyAnchor>(m_Dock);
}

void BendyAnchor::RefreshAnchorPoint() {
  if (!m_Dock || !m_Moveable) return;
  m_AnchorPoint = m_Dock->InverseTransformPoint(m_Moveable->GetPosition());
  m_AnchorRotation = m_Moveable->GetTransform().GetAngle();
  m_AnchorScale = m_Moveable->GetTransform().GetLocalScale();
}

float BendyAnchor::CalculateDockRotationAt(Vector2 local) const {
  // The origin has no outward direction to measure along.
  if (local.IsNearZero()) return 0;
  // A step of 0.01 outward is mapped to the scene and compared with its straight direction. An
  // unbent, evenly scaled dock turned by 30 degrees gives 30.
  Vector2 way = m_Dock->TransformPoint(local + local.Normalized() * 0.01f) - m_Dock->TransformPoint(local);
  return std::atan2(Vector2::Cross(local, way), Vector2::Dot(local, way)) * RadiansToDegrees;
}

void BendyAnchor::ApplyAnchor() {
  if (m_Dock && m_Moveable) {
    Transform& part = m_Moveable->GetTransform();
    Rigs::MoveTowardsAnchor(*m_Moveable, m_Dock->TransformPoint(m_AnchorPoint));
    // At 0 the angle is left alone, free for other code to set.
    if (m_RotationTracking > 0)
      part.SetAngle(m_AnchorRotation +
                    Rigs::GetShareOfTurn(CalculateDockRotationAt(m_AnchorPoint), m_RotationTracking));
    if (m_ScaleTracking > 0)
      part.SetLocalScale(
          Vector3::Lerp(m_AnchorScale, m_Dock->GetTransform().GetLocalScale(), m_ScaleTracking));
  }
  OnDidApplyAnchor.Raise(*this);
}

}  // namespace KippoPlayset::Effects::Bendy

ENGINE_CLASS(KippoPlayset::Effects::Bendy::BendyAnchor)
