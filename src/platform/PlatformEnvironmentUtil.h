#pragma once

#include <functional>
#include <vector>

#include "engine/core/PerWorld.h"
#include "platform/Platform.h"

namespace KippoPlatform::PlatformEnvironmentUtil {

// Tools that build for more than Production say so here.
inline Engine::PerWorld<std::function<std::vector<Environment>()>> DefineSupportedEnvironments;

// It is fixed when the app is built: setting it changes nothing.
constexpr Environment GetTargetPlatformEnvironment() { return Environment::Production; }
inline void SetTargetPlatformEnvironment(Environment) {}

inline bool HasDefinedSupportedEnvironments() { return *DefineSupportedEnvironments != nullptr; }
inline std::vector<Environment> GetAllPlatformEnvironments() {
  return HasDefinedSupportedEnvironments() ? (*DefineSupportedEnvironments)()
                                           : std::vector{Environment::Production};
}

}  // namespace KippoPlatform::PlatformEnvironmentUtil
