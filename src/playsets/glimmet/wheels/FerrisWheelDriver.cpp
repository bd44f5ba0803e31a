/*
 * Runs a wheel by the base driver's step and updates its docks after it. The forces that a
 * SnappingForce reports reach the same part as torque, as does the push on enabling.
 */
#include "playsets/glimmet/wheels/FerrisWheelDriver.h"

#include "engine/core/Fields.h"

using namespace Engine;
using namespace KippoPlayset::Sockets;

namespace Glimmet::Spots::FerrisWheel {

void Spinner::Declare(ClassBuilder& c) { c.Field("TouchAreas", &Spinner::m_TouchAreas); }

Camera* Spinner::GetCamera() const {
  // An empty list or an empty first entry gives null; the later areas are not asked.
  return m_TouchAreas.empty() || !m_TouchAreas.front() ? nullptr : m_TouchAreas.front()->GetCamera();
}

void FerrisWheelDriver::Declare(ClassBuilder& c) {
  SpindleDriver::Declare(c);
  c.Field("Docks", &FerrisWheelDriver::m_Docks);
  c.Field("SnappingForce", &FerrisWheelDriver::m_SnappingForce);
}

void FerrisWheelDriver::OnEnable() {
  SpindleDriver::OnEnable();
  // OnForceAt uses m_Part unchecked, so without a part nothing may be subscribed.
  if (!m_Part) return;
  Subscribe<&SnappingForce::OnForceAt, &FerrisWheelDriver::OnForceAt>(m_SnappingForce);
  m_Part->ApplyTorque({1, 0}, {0, -1});
}

void FerrisWheelDriver::Step(KippoPlayset::Spots::Common::Spindle& spindle) {
  SpindleDriver::Step(spindle);
  // After the base step, so that the docks take up what it did to the spindle.
  for (const auto& dock : m_Docks) dock->UpdateDock();
}

}  // namespace Glimmet::Spots::FerrisWheel

ENGINE_CLASS(Glimmet::Spots::FerrisWheel::Spinner)
ENGINE_CLASS(Glimmet::Spots::FerrisWheel::FerrisWheelDriver)
