#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace KippoDebug {

// The built-in settings "BugReporterSettings".
class BugReporterSettings final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The origin of the support service, without a slash at its end. While it is empty, every upload fails.
  std::string Host;
};

}  // namespace KippoDebug
