/*
 * Lights a row of lamps one by one in a given colour and darkens them again. m_CurrentLightIndex
 * is both the next lamp and the number lit, so UpdateLights can be called at every step and
 * ResetLights knows how far to go back.
 */
#include "playsets/glimmet/treats/JuicerLightsDriver.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace Glimmet::Spots::FrozenTreatMachine {

void JuicerLightsDriver::Declare(ClassBuilder& c) {
  c.Field("LightToggles", &JuicerLightsDriver::m_LightToggles);
  c.Field("Colorers", &JuicerLightsDriver::m_Colorers);
  c.Field("ToggleSound", &JuicerLightsDriver::m_ToggleSound);
}

void JuicerLightsDriver::UpdateLights(Color color) {
  float now = Engine::Time::GetPhysicsTime();
  size_t count = m_LightToggles.size();
  // With 2 seconds and 5 lamps, at least 0.4 seconds lie between two lamps. With no lamps the
  // first test returns before the division.
  if (m_CurrentLightIndex >= count || now - m_TimeToggledLight < m_JuiceTime / count) return;
  // Toggles and colorers are paired by index, so both lists need the same order.
  m_Colorers[m_CurrentLightIndex]->SetColor(color);
  m_LightToggles[m_CurrentLightIndex++]->ToggleNext();
  m_TimeToggledLight = now;
  if (m_ToggleSound) m_ToggleSound->PlayAudio();
}

void JuicerLightsDriver::ResetLights() {
  while (m_CurrentLightIndex > 0) m_LightToggles[--m_CurrentLightIndex]->ToggleNext();
}

}  // namespace Glimmet::Spots::FrozenTreatMachine

ENGINE_CLASS(Glimmet::Spots::FrozenTreatMachine::JuicerLightsDriver)
