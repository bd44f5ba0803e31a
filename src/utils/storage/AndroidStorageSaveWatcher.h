#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace KippoUtils {

// Hosts the task that saves the store.
class AndroidStorageSaveWatcher final : public Engine::Component {
 public:
  // Made on first use. Null once the app quits.
  static AndroidStorageSaveWatcher* GetInstance();

  // The app is hidden or about to quit, and may never run another frame.
  Engine::Event<> OnLeaving;

  void OnPause(bool isPaused) override;
  void OnQuit() override { OnLeaving.Raise(); }
};

}  // namespace KippoUtils
