#pragma once

#include "engine/scene/Component.h"

namespace KippoBiz {

// Tells the app's version on the title. It draws nothing yet: the version is only logged.
class VersionDisplayUtil final : public Engine::Component {
 public:
  void OnStart() override;
};

}  // namespace KippoBiz
