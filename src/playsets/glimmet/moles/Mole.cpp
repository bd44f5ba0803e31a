/*
 * Passes the sensor's touches on as boops and plays the sounds and look changes that the driver
 * asks for; toggle and sounds may be missing.
 */
#include "playsets/glimmet/moles/Mole.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Glimmet::Spots::BoopAMole {

void Mole::Declare(ClassBuilder& c) {
  c.Field("PopUpAudio", &Mole::m_PopUpAudio);
  c.Field("BackDownAudio", &Mole::m_BackDownAudio);
}

void Mole::OnEnable() {
  Subscribe<&Effects::BlockablePassiveTouchSensor::OnTrigger, &Mole::OnTrigger>(m_PassiveTouchSensor);
}

void Mole::OnTrigger() {
  // The flag is set before the event, so listeners already see the mole as booped.
  if (!std::exchange(IsBooped, true)) OnBoop.Raise(*this);
}

void Mole::SwitchMole() {
  if (m_Toggle) m_Toggle->ToggleNext();
}

void Mole::PlayAudio(bool isMovingUp) {
  if (const auto& audio = isMovingUp ? m_PopUpAudio : m_BackDownAudio) audio->PlayAudio();
}

}  // namespace Glimmet::Spots::BoopAMole

ENGINE_CLASS(Glimmet::Spots::BoopAMole::Mole)
