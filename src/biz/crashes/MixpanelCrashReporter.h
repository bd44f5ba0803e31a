#pragma once

#include <memory>

#include "biz/crashes/AbstractMixpanelCrashReporter.h"
#include "engine/frame/WorldSystem.h"

namespace KippoBiz {

// Keeps the platform's crash reporter for as long as the app runs.
class MixpanelCrashReporter final : public Engine::WorldSystem {
 public:
  // Starts it; only the first call counts.
  static void Initialize();

 private:
  std::unique_ptr<AbstractMixpanelCrashReporter> m_CrashReporter;
};

}  // namespace KippoBiz
