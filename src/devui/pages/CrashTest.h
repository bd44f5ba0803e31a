#pragma once

#include <functional>
#include <string>
#include <thread>
#include <vector>

#include "engine/core/PerWorld.h"
#include "engine/scene/Component.h"

namespace KippoDebug {

// The page "Crash Test": buttons that fail on purpose, to see the log and the crash reporter catch each kind.
// Only "Stack Overflow" ends the app.
class CrashTest final : public Engine::Component {
 public:
  // Runs when the app starts.
  static void Create();
  // A further button, or another action for the one of that name. It needs both a name and an action.
  static void AddCrashTestItem(std::string name, std::function<void()> crashMethod);

  void OnStart() override;

 private:
  struct CrashTestItem {
    std::string Name;
    std::function<void()> CrashMethod;
  };
  void OnDrawDevUIPage();

  inline static Engine::PerWorld<std::vector<CrashTestItem>> s_CustomCrashes{std::vector<CrashTestItem>()};
  std::jthread m_FailingThread;
};

}  // namespace KippoDebug
