/*
 * Applies a force in each update until the time since activation reaches the duration. Activate
 * only sets that time back to zero, which is what lets the push run again.
 */
#include "playset/characters/gestures/LerpingForce.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "utils/math/MathUtil.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void LerpingForce::Declare(ClassBuilder& c) {
  c.Field("Duration", &LerpingForce::m_Duration);
  c.Field("StartMagnitude", &LerpingForce::m_StartMagnitude);
  c.Field("EndMagnitude", &LerpingForce::m_EndMagnitude);
  c.Field("StartAngle", &LerpingForce::m_StartAngle);
  c.Field("EndAngle", &LerpingForce::m_EndAngle);
  c.Field("Targets", &LerpingForce::m_Targets);
}

void LerpingForce::UpdateBehaviour() {
  using KippoUtils::MathUtil;
  // This also keeps a duration of zero from reaching the division below: such a behaviour never
  // pushes.
  if (m_ElapsedTime >= m_Duration) return;
  m_ElapsedTime += Time::GetFixedStep();
  // The blend is between the two vectors, not between angles and magnitudes. From 0 to 180 degrees
  // at equal magnitude the force shrinks to nothing halfway and then grows the other way, rather
  // than swinging round through 90.
  Vector2 force =
      Vector2::Lerp(MathUtil::PolarToCartesian({m_StartMagnitude, m_StartAngle * DegreesToRadians}),
                    MathUtil::PolarToCartesian({m_EndMagnitude, m_EndAngle * DegreesToRadians}),
                    m_ElapsedTime / m_Duration);
  for (Core::ForceRouting& target : m_Targets) target.ApplyForce(force);
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::LerpingForce)
