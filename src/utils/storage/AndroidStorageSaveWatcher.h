#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Singleton.h"

namespace KippoUtils {

// Hosts the task that saves the store.
class AndroidStorageSaveWatcher final : public Engine::PersistentSingleton<AndroidStorageSaveWatcher> {
 public:
  // The app is hidden or about to quit, and may never run another frame.
  Engine::Event<> OnLeaving;

  void OnPause(bool isPaused) override;
  void OnQuit() override { OnLeaving.Raise(); }
};

}  // namespace KippoUtils
