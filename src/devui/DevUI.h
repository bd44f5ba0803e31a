#pragma once

#include <string_view>

#include "engine/scene/Singleton.h"

namespace KippoDebug {

// The developer's console. It shows nothing yet: it only hands out the objects by which log lines are
// grouped.
class DevUI final : public Engine::PersistentSingleton<DevUI> {
 public:
  // Lines that are logged with the answer as their context belong to the group of that name.
  Engine::Object& AddConsoleMessageGroup(std::string_view name, int order);
};

}  // namespace KippoDebug
