/*
 * Pins a moveable to the point in a dock's space where it stood on enabling. RefreshAnchorPoint
 * stores that point, and on each OnDidUpdate ApplyAnchor turns it back into scene space.
 */
#include "playset/characters/rigs/PartAnchor.h"

#include "engine/core/Fields.h"
#include "playset/characters/rigs/Following.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void PartAnchor::Declare(ClassBuilder& c) {
  c.Field("Dock", &PartAnchor::m_Dock);
  c.Field("Moveable", &PartAnchor::m_Moveable);
}

void PartAnchor::OnEnable() {
  RefreshAnchorPoint();
  Subscribe<&IDock::OnDidUpdate, &PartAnchor::ApplyAnchor>(m_Dock);
}

void PartAnchor::SetDock(IDock* dock) {
  if (m_Dock == dock) return;
  Unsubscribe<&IDock::OnDidUpdate, &PartAnchor::ApplyAnchor>(m_Dock);
  m_Dock = dock;
  // Measures the point anew in the new dock's space and subscribes there.
  if (IsActiveAndEnabled()) OnEnable();
}

void PartAnchor::RefreshAnchorPoint() {
  if (m_Dock && m_Moveable)
    m_AnchorPoint = m_Dock->GetDockTransform().PointFromScene(m_Moveable->GetPosition()).XY();
}

void PartAnchor::ApplyAnchor() {
  if (m_Dock && m_Moveable)
    MoveTowardsAnchor(*m_Moveable, m_Dock->GetDockTransform().PointToScene(m_AnchorPoint).XY());
  // Raised even when nothing moved for want of a dock or moveable.
  m_OnDidApplyAnchor.Raise(*this);
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::PartAnchor)
