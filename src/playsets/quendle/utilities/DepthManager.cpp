/*
 * Exposes the two depth groups as fields and lets the building group be replaced at run time.
 */
#include "playsets/quendle/utilities/DepthManager.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Quendle::Construction {

void DepthManager::Declare(ClassBuilder& c) {
  c.Field("BuildingContainerGroup", &DepthManager::m_BuildingContainerGroup);
  c.Field("HeldGroup", &DepthManager::m_HeldGroup);
}

// Later adds and removes go to the new group; elements in the earlier one are not carried over.
void DepthManager::SetBuildingContainer(const SceneObject& container) {
  m_BuildingContainerGroup = container.GetComponentInChildren<KippoUtils::DepthGroup>();
}

}  // namespace Quendle::Construction

ENGINE_CLASS(Quendle::Construction::DepthManager)
