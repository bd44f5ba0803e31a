/*
 * Keeps one speed that pump strokes raise and each step wears down. Strokes arrive through the
 * pump's OnWillPump event, while UpdateDriver damps the speed and then hands the same value to the
 * limbs and the audio.
 */
#include "playsets/glimmet/cowboy/CowboyGrolleDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace Glimmet::Spots::CowboyGrolle {

void CowboyGrolleDriver::Declare(ClassBuilder& c) {
  c.Field("SpeedDamping", &CowboyGrolleDriver::m_SpeedDamping);
  c.Field("PumpStrength", &CowboyGrolleDriver::m_PumpStrength);
  c.Field("Pump", &CowboyGrolleDriver::m_Pump);
  c.Field("RotatingArms", &CowboyGrolleDriver::m_RotatingArms);
}

void CowboyGrolleDriver::OnEnable() {
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  Subscribe<&Pump::OnWillPump, &CowboyGrolleDriver::OnWillPump>(m_Pump);
}

void CowboyGrolleDriver::UpdateDriver() {
  // Without a pump the whole step is skipped, limbs and audio included.
  if (!m_Pump) return;
  m_Pump->UpdateSlider();
  // With a damping of 0.1 and no strokes, a speed of 2 becomes 1.8, then 1.62.
  m_Speed *= 1 - m_SpeedDamping;
  for (RotatingLimb& limb : m_RotatingArms) limb.UpdateSpeed(m_Speed);
  m_Audio->UpdateSpeed(m_Speed);
}

}  // namespace Glimmet::Spots::CowboyGrolle

ENGINE_CLASS(Glimmet::Spots::CowboyGrolle::CowboyGrolleDriver)
