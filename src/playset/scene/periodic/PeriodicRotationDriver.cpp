/*
 * Swings a rotatable by handing the wave value of the PeriodicDriver straight to it as degrees,
 * with no base angle.
 */
#include "playset/scene/periodic/PeriodicRotationDriver.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Spots::PeriodicMotion {

void RotationMotion::Declare(ClassBuilder& c) {
  PeriodicDriver::Declare(c);
  c.Field("RotationWave", &RotationMotion::m_Wave);
  c.Field("Rotatable", &RotationMotion::m_Rotatable);
  c.Method("EnableRotation", &RotationMotion::EnableRotation);
  c.Method("DisableRotation", &RotationMotion::DisableRotation);
  c.Method("Reset", &RotationMotion::Reset);
}

void RotationMotion::OnEnable() {
  PeriodicDriver::OnEnable();
  // The count is not zeroed here, so enabling again goes on within the wave; Reset has to be
  // called for a start at the phase.
  if (m_StartEnabled) EnableRotation(false);
}

}  // namespace KippoPlayset::Spots::PeriodicMotion

ENGINE_CLASS(KippoPlayset::Spots::PeriodicMotion::PeriodicRotationDriver)
