/*
 * Moves the scale by a velocity that the distance to the target feeds and damping drains, one step
 * for each call, without regard to frame time.
 */
#include "utils/effects/ScalableBase.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoUtils {

void ScalableBase::Declare(ClassBuilder& c) {
  c.Field("Response", &ScalableBase::m_Response);
  c.Field("Damping", &ScalableBase::m_Damping);
  c.Field("Target", &ScalableBase::m_Target);
}

void ScalableBase::UpdateScalable(ScaleFeel feel) {
  // With the defaults, from scale 0 at rest towards 1, the scale becomes 0.2 and a velocity of
  // 0.16 is carried over.
  m_Velocity += (m_Target - GetCurrent()) * feel.Response;
  GetTransform().SetLocalScale(GetCurrent() + m_Velocity);
  m_Velocity *= 1 - feel.Damping;
  if (!OnTargetScaleReached.IsEmpty()) CheckTarget();
}

void ScalableBase::CheckTarget() {
  auto isNear = [](float a, float b) {
    return std::abs(a - b) <= 1e-6f * std::max(std::abs(a), std::abs(b));
  };
  // The tolerance is relative, so a target of 0 is met only by exactly 0.
  if (!isNear(GetCurrent().X, m_Target.X) || !isNear(GetCurrent().Y, m_Target.Y)) return;
  SetCurrent(m_Target);
  OnTargetScaleReached.Raise(*this, m_Target);
}

}  // namespace KippoUtils
