#pragma once

#include "engine/scene/Component.h"

namespace KippoUtils {

// Checks on a device that the store keeps values: it looks for those of its last run, logs the verdict, and
// writes them again. So the first run fails, and all later ones pass.
class TestAndroidStorage final : public Engine::Component {
 public:
  void OnStart() override;
};

}  // namespace KippoUtils
