/*
 * Acts only beyond an end and while the Grabbable, if set, is free: a spring changes the velocity
 * towards the range in proportion to the bleed.
 */
#include "playset/scene/panning/PanLimiter.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Panning {

void PanLimiter::Declare(ClassBuilder& c) {
  c.Field("Bounds", &PanLimiter::m_Bounds);
  c.Field("Moveable", &PanLimiter::m_Moveable);
  c.Field("Grabbable", &PanLimiter::m_Grabbable);
  c.Field("SpringStiffness", &PanLimiter::m_SpringStiffness);
  c.Field("SpringDamping", &PanLimiter::m_SpringDamping);
  c.Field("BleedStepLimit", &PanLimiter::m_BleedStepLimit);
}

void PanLimiter::ApplyLimiter() {
  if (m_Grabbable && m_Grabbable->IsGrabbed()) return;
  Vector2 position = m_Moveable->GetPosition(), bleed = m_Bounds->GetBleed(position);
  if (bleed.IsNearZero()) return;
  Vector2 velocity = m_Moveable->GetVelocity() - bleed * m_SpringStiffness;
  // If it still goes outwards, a room of 2 allows a speed of 0.4 at a step limit of 0.2. From
  // rest, a bleed of 1 gives -0.03, which the damping cuts to -0.024.
  if (Vector2::Dot(velocity, bleed) > 0)
    m_Moveable->SetVelocity(
        velocity.ClampedToLength(m_Bounds->GetBleedRemaining(position).Length() * m_BleedStepLimit));
  else
    m_Moveable->SetVelocity(velocity * (1 - m_SpringDamping));
}

}  // namespace KippoPlayset::Panning

ENGINE_CLASS(KippoPlayset::Panning::PanLimiter)
