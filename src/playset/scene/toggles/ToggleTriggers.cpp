/*
 * Lets sockets, touches and rotation advance a Toggle. The socket and touch triggers subscribe to
 * events in OnEnable, while the rotation trigger checks its angle in each frame. Both ways end in
 * the base's ToggleNext, which does nothing without a toggle.
 */
#include "playset/scene/toggles/ToggleTriggers.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Toggles {

void ToggleTrigger::Declare(ClassBuilder& c) { c.Field("Toggle", &ToggleTrigger::m_Toggle); }

void ToggleTrigger::ToggleNext() {
  if (m_Toggle) m_Toggle->ToggleNext();
}

void SocketToggleTrigger::Declare(ClassBuilder& c) {
  ToggleTrigger::Declare(c);
  c.Field("Socket", &SocketToggleTrigger::m_Socket);
}

void SocketToggleTrigger::OnEnable() {
  Subscribe<&Sockets::Socket::OnDidAttach, &ToggleTrigger::ToggleNext>(m_Socket);
}

void ToggleOnAttachAndDetach::OnEnable() {
  // Subscribes to the arrivals; without this call only departures would toggle.
  SocketToggleTrigger::OnEnable();
  Subscribe<&Sockets::Socket::OnDidDetach, &ToggleTrigger::ToggleNext>(m_Socket);
}

void ToggleOnPassiveTouch::Declare(ClassBuilder& c) {
  ToggleTrigger::Declare(c);
  c.Field("Sensor", &ToggleOnPassiveTouch::m_Sensor);
}

void ToggleOnPassiveTouch::OnEnable() {
  Subscribe<&Core::PassiveTouchSensor::OnTrigger, &ToggleTrigger::ToggleNext>(m_Sensor);
}

void ToggleWithRotation::Declare(ClassBuilder& c) {
  ToggleTrigger::Declare(c);
  c.Field("Rotatable", &ToggleWithRotation::m_Rotatable);
  c.Field("RotationInterval", &ToggleWithRotation::m_RotationInterval);
}

void ToggleWithRotation::OnFrame() {
  // The remainder of a division by 0 is not a number, so that interval is ruled out first.
  if (!m_Rotatable || m_RotationInterval == 0) return;
  // At an interval of 90, 180.4 degrees leaves 0.4, which floors to 0 and toggles; 181.2 floors to
  // 1 and does not. At -90.5 the remainder is -0.5, which floors to -1.
  if (std::floor(std::fmod(m_Rotatable->GetDegrees(), m_RotationInterval)) == 0) ToggleNext();
}

}  // namespace KippoPlayset::Toggles

ENGINE_CLASS(KippoPlayset::Toggles::ToggleOnAttach)
ENGINE_CLASS(KippoPlayset::Toggles::ToggleOnAttachAndDetach)
ENGINE_CLASS(KippoPlayset::Toggles::ToggleOnPassiveTouch)
ENGINE_CLASS(KippoPlayset::Toggles::ToggleWithRotation)
