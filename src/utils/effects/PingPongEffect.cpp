/*
 * Turns frame time into a value that runs to and fro between two ends along a curve.
 */
#include "utils/effects/PingPongEffect.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace KippoUtils {

void PingPongEffect::Declare(ClassBuilder& c) {
  c.Field("Range", &PingPongEffect::m_Range);
  c.Field("Speed", &PingPongEffect::m_Speed);
  c.Field("Curve", &PingPongEffect::m_Curve);
  c.Field("Offset", &PingPongEffect::m_Offset);
}

float PingPongEffect::Advance(float endFactor) {
  m_Timer += Time::GetFrameStep() * m_Speed;
  // Wraps into 0 to 2, for negative speeds too: -0.5 becomes 1.5, which the fold below maps to
  // 0.5.
  m_Timer -= 2 * std::floor(m_Timer / 2);
  return Lerp(m_Range.X, m_Range.Y * endFactor, m_Curve.Evaluate(1 - std::abs(m_Timer - 1)));
}

}  // namespace KippoUtils
