/*
 * Follows a depth group and passes its order on to touch handling. Whenever the group sets an
 * element's depth, UpdatePriority finds the element in the list and gives its place to its touch
 * area.
 */
#include "depth/DepthGroupTouchAreaPrioritizer.h"

#include <algorithm>

#include "engine/core/Fields.h"
#include "touch/TouchArea.h"

using namespace Engine;
using namespace KippoUtils;

namespace KippoApp {

void DepthGroupTouchAreaPrioritizer::Declare(ClassBuilder& c) {
  c.Field("BasePriority", &DepthGroupTouchAreaPrioritizer::BasePriority);
}

void DepthGroupTouchAreaPrioritizer::OnEnable() {
  Subscribe<&DepthGroup::OnSetElementDepth, &DepthGroupTouchAreaPrioritizer::UpdatePriority>(m_DepthGroup);
}

void DepthGroupTouchAreaPrioritizer::UpdatePriority(DepthGroup& depthGroup, IDepthGroupElement& element) {
  // The interface knows nothing of components, so the cast is needed to look for a touch area
  // beside the element.
  const auto* component = dynamic_cast<Component*>(&element);
  auto* area = component ? component->GetComponent<KippoTouch::TouchArea>() : nullptr;
  if (!area) return;
  const auto& elements = depthGroup.GetElements();
  auto found = std::ranges::find(elements, &element, &Ref<IDepthGroupElement>::Get);
  // With a base of 10, the third element gets 12. One that is not in the group gets 9, below all
  // that are.
  area->SetPriority(BasePriority +
                    (found == elements.end() ? -1 : static_cast<int>(found - elements.begin())));
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::DepthGroupTouchAreaPrioritizer)
