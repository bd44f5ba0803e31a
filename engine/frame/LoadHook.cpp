/*
 * Collects functions from static objects and calls those of one stage in the order of
 * registration.
 */
#include "engine/frame/LoadHook.h"

#include <utility>
#include <vector>

#include "engine/core/Log.h"

namespace Engine {
namespace {
// A local static, so that the list exists when the first static LoadHook adds to it.
std::vector<std::pair<LoadHook::Stage, void (*)()>>& Hooks() {
  static std::vector<std::pair<LoadHook::Stage, void (*)()>> hooks;
  return hooks;
}
}  // namespace

LoadHook::LoadHook(Stage stage, void (*function)()) { Hooks().emplace_back(stage, function); }

void LoadHook::Run(Stage stage) {
  for (auto [hookStage, function] : Hooks()) {
    if (hookStage != stage) continue;
    try {
      function();
    } catch (...) {
      Log::CurrentException();
    }
  }
}

}  // namespace Engine
