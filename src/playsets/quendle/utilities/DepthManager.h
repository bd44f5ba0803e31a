#pragma once

#include "depth/DepthGroup.h"

namespace Quendle::Construction {

// Two depth groups: one for what is built, one for what is held.
class DepthManager final : public Engine::Component {
 public:
  using Element = KippoUtils::IDepthGroupElement;

  static void Declare(Engine::ClassBuilder& c);

  // Takes the first group on the object or below it.
  void SetBuildingContainer(const Engine::SceneObject& container);
  void AddToBuildingContainer(Element& element) { m_BuildingContainerGroup->AddElement(element); }
  void RemoveFromBuildingContainer(Element& element) { m_BuildingContainerGroup->RemoveElement(element); }
  void AddToHeld(Element& element) { m_HeldGroup->AddElement(element); }
  void RemoveFromHeld(Element& element) { m_HeldGroup->RemoveElement(element); }

 private:
  Engine::Ref<KippoUtils::DepthGroup> m_BuildingContainerGroup, m_HeldGroup;
};

}  // namespace Quendle::Construction
