#pragma once

#include "depth/DepthGroup.h"
#include "engine/scene/Lookup.h"

namespace KippoApp {

// Lets the element in front get the touch: gives the touch area of each element of the depth group on its
// object the element's place in the group as its priority.
class DepthGroupTouchAreaPrioritizer final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // That of the element at the back.
  int BasePriority = 0;

  void UpdatePriority(KippoUtils::DepthGroup& depthGroup, KippoUtils::IDepthGroupElement& element);

  void OnEnable() override;

 private:
  Engine::OnSelf<KippoUtils::DepthGroup> m_DepthGroup{this};
};

}  // namespace KippoApp
