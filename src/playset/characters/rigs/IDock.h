#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Transform.h"

namespace KippoPlayset::Rigs {

// Something that anchors follow. They do so inside UpdateDock, whatever the priority of their own driver.
class IDock {
 public:
  virtual ~IDock() = default;
  virtual void UpdateDock() = 0;
  virtual Engine::Transform& GetDockTransform() const = 0;
  virtual Engine::Event<IDock&>& OnDidUpdate() = 0;
};

}  // namespace KippoPlayset::Rigs
