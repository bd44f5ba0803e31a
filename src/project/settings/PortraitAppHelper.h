#pragma once

#include <deque>

#include "engine/device/Device.h"
#include "engine/frame/FrameTask.h"

namespace KippoApp::Content {

// Holds the device upright while the child is in a playset that needs it, and then lets it go again.
class PortraitAppHelper {
 public:
  // For playsets that are an app of their own these do nothing: there the whole app is upright.
  void TransitionIntoPortraitApp();
  void TransitionOutOfPortraitApp();

  void SetScreenOrientation();
  // Back to how it was. Without a SetScreenOrientation before, nothing happens.
  void UndoScreenOrientation();

  // Keeps a setting for RestoreRotationSetting, which gives them back in their order. Returns the result.
  bool SaveRotationSetting(bool current, bool result);
  // Throws when there is none left.
  bool RestoreRotationSetting();

  // Fits the loading spinner, if there is one on the screen, to the new way round.
  static void ApplyAllLayout();
  // For a scene that waits until the screen has turned. Here it turns at once.
  static Engine::FrameTask SceneControllerIsReadyAsync() { co_return; }

 private:
  Engine::ScreenOrientation m_ScreenOrientation = Engine::ScreenOrientation::LandscapeLeft;
  std::deque<bool> m_RotationSettings;
};

}  // namespace KippoApp::Content
