/*
 * Looks up the springs on the first step and applies those it has ahead of the dock, so that the
 * dock updates after this step's spring changes.
 */
#include "playset/characters/rigs/PartDriver.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void PartDriver::Declare(ClassBuilder& c) {
  PartDriverBase::Declare(c);
  c.Field("Dock", &PartDriver::m_Dock);
  c.Field("RotationSpring", &PartDriver::m_RotationSpring);
  c.Field("ScaleSpring", &PartDriver::m_ScaleSpring);
  c.Field("StretchSpring", &PartDriver::m_StretchSpring);
}

void PartDriver::UpdateDriver() {
  // The exchange returns the old flag, so a spring added to the object after the first call is not
  // picked up.
  if (!std::exchange(m_DidSearchSprings, true)) {
    if (!m_RotationSpring) m_RotationSpring = GetComponent<Core::RotationSpring>();
    if (!m_ScaleSpring) m_ScaleSpring = GetComponent<Core::ScaleSpring>();
    if (!m_StretchSpring) m_StretchSpring = GetComponent<Core::StretchSpring>();
  }
  if (m_RotationSpring) m_RotationSpring->ApplySpring();
  if (m_ScaleSpring) m_ScaleSpring->ApplySpring();
  if (m_StretchSpring) m_StretchSpring->ApplySpring();
  if (m_Dock) m_Dock->UpdateDock();
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::PartDriver)
