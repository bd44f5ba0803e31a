#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Singleton.h"

namespace KippoApp {

// Calls something later, whatever becomes of the caller's scene meanwhile:
//
//   FrameTaskRunner::DelayForSeconds(2, Callback<void()>::Method<&Door::Close>(*this));
class FrameTaskRunner final : public Engine::PersistentSingleton<FrameTaskRunner> {
 public:
  // In game time.
  static void Delay(Engine::Callback<void()> action) { DelayForSeconds(0.1f, std::move(action)); }
  static void DelayForSeconds(float seconds, Engine::Callback<void()> action);
};

}  // namespace KippoApp
