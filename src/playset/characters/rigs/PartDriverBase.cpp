/*
 * Holds the fields that part drivers share and moves a registered driver to a new priority.
 */
#include "playset/characters/rigs/PartDriverBase.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void PartDriverBase::Declare(ClassBuilder& c) {
  c.Field("RigDriver", &PartDriverBase::m_RigDriver);
  c.Field("DriverPriority", &PartDriverBase::m_DriverPriority);
}

void PartDriverBase::SetDriverPriority(int priority) {
  if (priority == m_DriverPriority) return;
  // RigDriver reads the priority only in Add, so the driver must leave and join again.
  UnregisterFrom(m_RigDriver);
  m_DriverPriority = priority;
  if (IsActiveAndEnabled()) RegisterWith(m_RigDriver);
}

}  // namespace KippoPlayset::Rigs
