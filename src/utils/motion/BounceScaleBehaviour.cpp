/*
 * Runs a damped spring on the scale, one step a frame. Trigger squashes the object and enables the
 * component; OnFrame then steps until the set frame count, restores the initial scale and disables
 * it again.
 */
#include "utils/motion/BounceScaleBehaviour.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoUtils {

void BounceScaleBehaviour::Declare(ClassBuilder& c) {
  c.Field("AmplitudeInPercent", &BounceScaleBehaviour::m_AmplitudeInPercent);
  c.Field("DurationInFrames", &BounceScaleBehaviour::m_DurationInFrames);
  c.Field("Damping", &BounceScaleBehaviour::m_Damping);
  c.Field("Strength", &BounceScaleBehaviour::m_Strength);
  c.Method("Trigger", &BounceScaleBehaviour::Trigger);
}

void BounceScaleBehaviour::Trigger() {
  Init();
  m_FrameCount = 0;
  // Taken from the initial scale, not the present one, so repeated triggers do not shrink it
  // further.
  GetTransform().SetLocalScale(GetInitialScale() * (1 - m_AmplitudeInPercent / 100));
  SetEnabled(true);
}

void BounceScaleBehaviour::OnFrame() {
  Init();
  Transform& transform = GetTransform();
  Vector3 scale = transform.GetLocalScale();
  // With the defaults and an initial scale of 1, the first step from rest at 0.7 adds 0.3 * 0.15
  // and reaches 0.745.
  m_ScaleVelocity = m_ScaleVelocity * (1 - m_Damping) + (GetInitialScale() - scale) * m_Strength;
  transform.SetLocalScale(scale + m_ScaleVelocity);
  if (++m_FrameCount != m_DurationInFrames) return;
  transform.SetLocalScale(GetInitialScale());
  SetEnabled(false);
}

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::BounceScaleBehaviour)
