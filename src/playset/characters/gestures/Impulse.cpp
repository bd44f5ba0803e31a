/*
 * Turns an angle and a magnitude into a force vector on activation and hands it to the routings
 * once. Nothing is done in later updates, so another push needs another activation.
 */
#include "playset/characters/gestures/Impulse.h"

#include "engine/core/Fields.h"
#include "utils/math/MathUtil.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void Impulse::Declare(ClassBuilder& c) {
  c.Field("Angle", &Impulse::m_Angle);
  c.Field("Magnitude", &Impulse::m_Magnitude);
  c.Field("Targets", &Impulse::m_Targets);
}

void Impulse::Activate() {
  // The angle is converted first, as the polar form takes radians: 90 degrees and magnitude 2 give
  // about (0, 2).
  Vector2 force = KippoUtils::MathUtil::PolarToCartesian({m_Magnitude, m_Angle * DegreesToRadians});
  for (Core::ForceRouting& target : m_Targets) target.ApplyForce(force);
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::Impulse)
