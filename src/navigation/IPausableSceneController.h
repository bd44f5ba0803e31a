#pragma once

namespace KippoNavigation {

// A scene controller that skips its work of every frame while it is paused.
class IPausableSceneController {
 public:
  virtual ~IPausableSceneController() = default;
  virtual bool IsPaused() const = 0;
  virtual void SetPaused(bool isPaused) = 0;
};

}  // namespace KippoNavigation
