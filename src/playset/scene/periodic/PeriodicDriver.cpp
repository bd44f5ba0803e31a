/*
 * Registers with the SpotManager and, while running, turns a step count into a wave value that the
 * derived class applies.
 */
#include "playset/scene/periodic/PeriodicDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace KippoPlayset::Spots::PeriodicMotion {

void PeriodicDriver::Declare(ClassBuilder& c) {
  c.Field("StartEnabled", &PeriodicDriver::m_StartEnabled);
  c.Method("SetAmplitude", &PeriodicDriver::SetAmplitude);
  c.Method("SetFrequency", &PeriodicDriver::SetFrequency);
}

void PeriodicDriver::OnEnable() { RegisterWith(SpotManager::GetInstance()); }

void PeriodicDriver::UpdateDriver() {
  if (!m_IsRunning) return;
  // At frequency 1 and phase 0, count 30 gives 30 / 120 = 0.25, the crest. Counting comes
  // afterwards, so count 0 is shown too.
  Apply(m_Wave.Evaluate(static_cast<double>(m_FrameCount) / FRAME_COUNT_PERIOD));
  m_FrameCount += m_FlipDirection ? -1 : 1;
}

}  // namespace KippoPlayset::Spots::PeriodicMotion
