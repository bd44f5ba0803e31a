#pragma once

#include "content/scenes/SceneReference.h"
#include "playsets/kestrow/story/garage/ContinueButton.h"

namespace Kestrow::PitStop {

// The button that leaves a pit stop: templates/kestrow/pitstop/exit-button.yaml. It appears by itself, and
// works once, unless the navigator refuses.
class PitStopExitButton final : public Garage::ContinueButton {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Leaves a moment later, so that the bounce is seen. False when the app has quit.
  bool Navigate();

  void OnStart() override;

 private:
  void OnTap() override;
  Engine::FrameTask NavigateAsync();

  // To go to NextScene, and not where the scene's controller leads.
  bool m_OverrideControllerScene = false;
  KippoCore::Scenes::SceneReference m_NextScene;
};

}  // namespace Kestrow::PitStop
