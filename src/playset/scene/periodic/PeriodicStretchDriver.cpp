/*
 * Pulses a stretchable by adding the wave value of the PeriodicDriver to a base stretch, which is
 * read on enabling and at each EnableStretch.
 */
#include "playset/scene/periodic/PeriodicStretchDriver.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Spots::PeriodicMotion {

void StretchMotion::Declare(ClassBuilder& c) {
  PeriodicDriver::Declare(c);
  c.Field("StretchWave", &StretchMotion::m_Wave);
  c.Field("Stretchable", &StretchMotion::m_Stretchable);
  c.Method("EnableStretch", &StretchMotion::EnableStretch);
  c.Method("DisableStretch", &StretchMotion::DisableStretch);
  c.Method("Reset", &StretchMotion::Reset);
}

void StretchMotion::OnEnable() {
  m_BaseStretchScale = m_Stretchable->GetStretchScale();
  PeriodicDriver::OnEnable();
  if (m_StartEnabled) EnableStretch(false);
}

void StretchMotion::EnableStretch(bool flipDirection) {
  // If it was stopped at 1.2 about a base of 1, it now pulses about 1.2, unless Reset came first.
  m_BaseStretchScale = m_Stretchable->GetStretchScale();
  SetFrameCount(0);
  Run(flipDirection);
}

void StretchMotion::Reset() {
  SetFrameCount(0);
  // Applied at once, because a stopped driver has no further step that would do it.
  Apply(0);
}

}  // namespace KippoPlayset::Spots::PeriodicMotion

ENGINE_CLASS(KippoPlayset::Spots::PeriodicMotion::PeriodicStretchDriver)
