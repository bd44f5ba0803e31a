#pragma once

#include <vector>

#include "depth/IDepthGroupElement.h"
#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace KippoUtils {

// A flat stack: the first element lies at the group's depth, each later one Spacing nearer to the viewer. An
// element belongs to one group at a time.
class DepthGroup final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<DepthGroup&, IDepthGroupElement&> OnAddElement;
  Engine::Event<DepthGroup&, IDepthGroupElement&> OnRemoveElement;
  Engine::Event<DepthGroup&, IDepthGroupElement&> OnSetElementDepth;

  // Elements move below the group's object when they are added, and beside it when they are removed.
  bool IsElementContainer() const { return m_IsElementContainer; }
  void SetElementContainer(bool isElementContainer) { m_IsElementContainer = isElementContainer; }
  // The others close the gap when one is removed.
  bool GetCompactOnRemove() const { return m_CompactOnRemove; }
  void SetCompactOnRemove(bool compactOnRemove) { m_CompactOnRemove = compactOnRemove; }
  // 0 to 1.
  float GetSpacing() const { return m_Spacing; }
  void SetSpacing(float spacing) { m_Spacing = spacing; }

  // Puts the element in front of all others, also when it is in the group already.
  void AddElement(IDepthGroupElement& element);
  void RemoveElement(IDepthGroupElement& element);
  // Closes all gaps.
  void CompactElements();
  // From back to front.
  const std::vector<Engine::Ref<IDepthGroupElement>>& GetElements();

 private:
  float GetBack() const;
  float GetFront();
  void SetElementDepth(IDepthGroupElement& element, float depth);

  bool m_IsElementContainer = false;
  bool m_CompactOnRemove = false;
  float m_Spacing = 0;
  std::vector<Engine::Ref<IDepthGroupElement>> m_Elements;
};

}  // namespace KippoUtils
