#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Singleton.h"

namespace KippoUtils {

// A persistent singleton that runs tasks and calls something later, whatever becomes of the caller's scene
// meanwhile:
//
//   FrameTaskRunner::DelayForSeconds(2, Callback<void()>::Method<&Door::Close>(*this));
template <class Runner>
class FrameTaskRunnerBase : public Engine::PersistentSingleton<Runner> {
 public:
  // In game time.
  static void Delay(Engine::Callback<void()> action) { DelayForSeconds(0.1f, std::move(action)); }
  static void DelayForSeconds(float seconds, Engine::Callback<void()> action) {
    if (Runner* runner = Runner::GetInstance()) runner->StartTask(CallLater(seconds, std::move(action)));
  }

 private:
  static Engine::FrameTask CallLater(float seconds, Engine::Callback<void()> action) {
    co_await Engine::Seconds(seconds);
    action();
  }
};

}  // namespace KippoUtils
