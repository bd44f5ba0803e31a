#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace KippoDebug {

// The developer's console. It shows nothing yet: it only hands out the objects by which log lines are
// grouped.
class DevUI final : public Engine::Component {
 public:
  // The one console of the app, made on first use. Null once the app quits.
  static DevUI* GetInstance();

  // Lines that are logged with the answer as their context belong to the group of that name.
  Engine::Object& AddConsoleMessageGroup(std::string_view name, int order);
};

}  // namespace KippoDebug
