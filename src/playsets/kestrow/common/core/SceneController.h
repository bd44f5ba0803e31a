#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Lookup.h"
#include "navigation/SceneController.h"
#include "playsets/kestrow/common/core/IStory.h"

namespace KippoApp {
class HomeButton;
}
namespace KippoNavigation {
class LoadingIndicator;
}

namespace Kestrow::Core {

// Base of the controllers of all the journey's scenes, which start from templates/kestrow/scene.yaml. It sets
// the frame rate and the physics step, follows the story, and keeps touch off while its scene leaves.
//
// Subclasses that override a callback or a transition hook call this one first.
class SceneController : public KippoNavigation::SceneController {
 public:
  using SceneReference = KippoCore::Scenes::SceneReference;
  using AnySceneController = KippoNavigation::SceneController;
  using SceneTransition = KippoNavigation::SceneTransition;
  using SceneTransitionEvent = Engine::Event<AnySceneController*, SceneTransition*>;

  // Each is raised at the end of this class's hook.
  SceneTransitionEvent SceneWillTransitionIn, SceneDidTransitionIn;
  SceneTransitionEvent SceneWillTransitionOut, SceneDidTransitionOut;

  // Null when the scene has none.
  KippoApp::HomeButton* GetHomeButton();

  // Put in force at the start.
  virtual float GetFixedDeltaTime() const { return 0.02f; }
  virtual int GetTargetFrameRate() const;

  // Fades out every SceneAudio below it.
  void StopSceneAudio();

  // Fades over to another scene, and this one goes. The loading indicator, if any, is a template to copy.
  // False when the navigator is busy or does not know the scene: then nothing is made that could cover the
  // screen.
  static bool NavigateToScene(const SceneReference& scene,
                              const KippoNavigation::LoadingIndicator* loadingIndicator = nullptr);
  // With the app's spinner.
  static bool NavigateToMap();

  // For the whole app. Switching it off cancels all touches, inside the call.
  static void SetTouchEnabled(bool isEnabled);

  // Called once in this order when it is enabled, before the objects below are created, and then on changes.
  virtual void OnCharacterDidChange(IStory&) {}
  virtual void OnLocationDidChange(IStory&) {}
  virtual void OnVehicleDidChange(IStory&) {}

  void OnSceneWillTransitionOut(AnySceneController* controller, SceneTransition* transition) override;
  void OnSceneDidTransitionOut(AnySceneController* controller, SceneTransition* transition) override;
  void OnSceneWillTransitionIn(AnySceneController* controller, SceneTransition* transition) override;
  void OnSceneDidTransitionIn(AnySceneController* controller, SceneTransition* transition) override;

  void OnEnable() override;
  void OnStart() override;

 private:
  Engine::InChildren<KippoApp::HomeButton> m_HomeButton{this};
};

}  // namespace Kestrow::Core
