/*
 * Keeps a list of elements from back to front and turns each one's place into a depth in the
 * world. Adding, removing and closing gaps all work on this list, and listeners hear of each step.
 * An element's link to its group is kept in step with the list.
 */
#include "depth/DepthGroup.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoUtils {

void DepthGroup::Declare(ClassBuilder& c) {
  c.Field("IsElementContainer", &DepthGroup::m_IsElementContainer);
  c.Field("CompactOnRemove", &DepthGroup::m_CompactOnRemove);
  c.Field("Spacing", &DepthGroup::m_Spacing);
}

const std::vector<Ref<IDepthGroupElement>>& DepthGroup::GetElements() {
  // References to destroyed elements are dropped here, so callers of GetElements can use each one
  // without a check.
  std::erase_if(m_Elements, [](const auto& element) { return !element; });
  return m_Elements;
}

float DepthGroup::GetBack() const { return GetTransform().GetPosition().Z; }

float DepthGroup::GetFront() {
  const auto& elements = GetElements();
  // Counts from the last element, not from their number, as gaps may be left. If that one lies at
  // 9 and the spacing is 0.5, the front is 8.5.
  return elements.empty() ? GetBack() : elements.back()->GetTransform().GetPosition().Z - m_Spacing;
}

void DepthGroup::SetElementDepth(IDepthGroupElement& element, float depth) {
  Vector3 position = element.GetTransform().GetPosition();
  element.GetTransform().SetPosition({position.X, position.Y, depth});
  OnSetElementDepth.Raise(*this, element);
}

void DepthGroup::AddElement(IDepthGroupElement& element) {
  // This comes before the front is measured, so an element that is already here does not count
  // itself.
  if (DepthGroup* group = element.GetDepthGroup()) group->RemoveElement(element);
  float front = GetFront();
  m_Elements.push_back(&element);
  element.SetDepthGroup(this);
  // The element is in the list by now, so a listener can look up its place.
  SetElementDepth(element, front);
  if (m_IsElementContainer) element.GetTransform().GetSceneObject().SetParent(&GetSceneObject());
  OnAddElement.Raise(*this, element);
}

void DepthGroup::RemoveElement(IDepthGroupElement& element) {
  if (std::erase(m_Elements, &element) == 0) return;
  SceneObject& object = element.GetTransform().GetSceneObject();
  // An element that was moved elsewhere in the meantime keeps its new parent.
  if (m_IsElementContainer && object.GetParent() == &GetSceneObject())
    object.SetParent(GetSceneObject().GetParent());
  element.SetDepthGroup(nullptr);
  if (m_CompactOnRemove) CompactElements();
  OnRemoveElement.Raise(*this, element);
}

void DepthGroup::CompactElements() {
  float depth = GetBack();
  // A listener may change the group.
  for (size_t i = 0; i < GetElements().size(); ++i) {
    SetElementDepth(*m_Elements[i], depth);
    depth -= m_Spacing;
  }
}

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::DepthGroup)
