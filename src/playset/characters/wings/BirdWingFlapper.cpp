/*
 * Turns a wing by the sine of a step counter, scaled by a strength that eases to its target.
 */
#include "playset/characters/wings/BirdWingFlapper.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Bird {

void BirdWingFlapper::Declare(ClassBuilder& c) {
  c.Field("Rotatable", &BirdWingFlapper::m_Rotatable);
  c.Field("Amount", &BirdWingFlapper::m_Amount);
  c.Field("TargetAmount", &BirdWingFlapper::m_TargetAmount);
  c.Field("IsInverted", &BirdWingFlapper::m_IsInverted);
  c.Field("AmountResponse", &BirdWingFlapper::m_AmountResponse);
  c.Field("Range", &BirdWingFlapper::m_Range);
  c.Field("Period", &BirdWingFlapper::m_Period);
  c.Field("FrameCount", &BirdWingFlapper::m_FrameCount);
}

void BirdWingFlapper::UpdateFlapper() {
  m_Amount = Clamp01(LerpUnclamped(m_Amount, m_TargetAmount, m_AmountResponse));
  // The remainder and the division below need a divisor above zero.
  int period = std::max(m_Period, 1);
  m_FrameCount = (m_FrameCount + 1) % period;
  // Adding 1 keeps the swing to one side: at amount 1, range 30 and period 12, count 3 gives 60
  // degrees and count 9 gives 0.
  float degrees = m_Amount * m_Range * (std::sin(2 * Pi * float(m_FrameCount) / float(period)) + 1);
  if (m_Rotatable) m_Rotatable->SetDegrees(m_IsInverted ? -degrees : degrees);
}

}  // namespace KippoPlayset::Rigs::Bird

ENGINE_CLASS(KippoPlayset::Rigs::Bird::BirdWingFlapper)
