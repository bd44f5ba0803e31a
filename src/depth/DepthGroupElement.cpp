/*
 * Stores the link to the group for its object. It does not touch the group's list, so DepthGroup
 * has to change both.
 */
#include "depth/DepthGroupElement.h"

#include "depth/DepthGroup.h"

namespace KippoUtils {

DepthGroup* DepthGroupElement::GetDepthGroup() const { return m_DepthGroup.Get(); }
void DepthGroupElement::SetDepthGroup(DepthGroup* group) { m_DepthGroup = group; }

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::DepthGroupElement)
