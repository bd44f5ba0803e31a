/*
 * Pins a moveable to a point of its dock. OnEnable notes the point, and each OnDidParallax of the
 * dock then runs ApplyAnchor, when the dock is already in its new place.
 */
#include "playset/core/parallax/ParallaxAnchor.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Core::Parallax {

void ParallaxAnchor::Declare(ClassBuilder& c) {
  c.Field("Dock", &ParallaxAnchor::m_Dock);
  c.Field("MotionScale", &ParallaxAnchor::m_MotionScale);
  c.Field("Moveable", &ParallaxAnchor::m_Moveable);
}

void ParallaxAnchor::OnEnable() {
  if (m_Dock && m_Moveable)
    m_AnchorPoint = m_Dock->GetTransform().PointFromScene(m_Moveable->GetPosition()).XY();
  Subscribe<&KippoPlayset::Parallax::ParallaxTransform::OnDidParallax, &ParallaxAnchor::ApplyAnchor>(m_Dock);
}

void ParallaxAnchor::ApplyAnchor() {
  if (!m_Dock || !m_Moveable) return;
  Vector2 target = m_Dock->GetTransform().PointToScene(m_AnchorPoint).XY();
  // This comes before SetPosition, which would leave no way to measure. A way of (2, 0) at a
  // MotionScale of 0.5 gives a velocity of (1, 0).
  m_Moveable->SetVelocity((target - m_Moveable->GetPosition()) * m_MotionScale);
  m_Moveable->SetPosition(target);
  OnDidApplyAnchor.Raise(*this);
}

}  // namespace KippoPlayset::Core::Parallax

ENGINE_CLASS(KippoPlayset::Core::Parallax::ParallaxAnchor)
