#pragma once

#include "depth/IDepthGroupElement.h"
#include "engine/scene/Component.h"

namespace KippoUtils {

// Lets its object be an element of a DepthGroup.
class DepthGroupElement final : public Engine::Component, public virtual IDepthGroupElement {
 public:
  DepthGroup* GetDepthGroup() const override;
  void SetDepthGroup(DepthGroup* group) override;
  Engine::Transform& GetTransform() const override { return Component::GetTransform(); }

 private:
  Engine::Ref<DepthGroup> m_DepthGroup;
};

}  // namespace KippoUtils
