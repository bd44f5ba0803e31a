#pragma once

#include "engine/assets/AssetHandle.h"
#include "navigation/LoadingIndicator.h"
#include "navigation/SceneController.h"
#include "navigation/SceneTransition.h"
#include "touch/ISingleTouchObserver.h"

namespace KippoApp {

// Base of the controllers of the app's own scenes, and of some in playsets. It sets the frame rate, switches
// the back key on, is offered touches while it is enabled, and knows the way to the next scene.
class BaseSceneController : public KippoNavigation::SceneController,
                            public virtual KippoTouch::ISingleTouchObserver {
 public:
  using SceneReference = KippoCore::Scenes::SceneReference;

  static void Declare(Engine::ClassBuilder& c);

  // Put in force when the controller is created.
  int TargetFrameRate = 60;
  SceneReference NextScene;
  // For those who read the scene's file; the app does not.
  std::string NextSceneName;
  // The next scene is loaded while this one is shown.
  bool ShouldPreloadNextScene = false;

  // As with a touch area.
  bool GetReceiveTouches() const { return m_ReceiveTouches; }
  void SetReceiveTouches(bool receiveTouches);
  bool GetPassTouchesThrough() const { return m_PassTouchesThrough; }
  void SetPassTouchesThrough(bool passTouchesThrough);
  int GetTouchPriority() const { return m_TouchPriority; }
  void SetTouchPriority(int priority);
  static bool ReceiveTouchesIsDisabled(const BaseSceneController& target) { return !target.m_ReceiveTouches; }

  // The templates of the loading indicator and of both transitions. One that has no such component is none.
  Engine::SceneObject* GetCustomLoader() const;
  void SetCustomLoader(Engine::SceneObject* source);
  Engine::SceneObject* GetCustomTransition() const;
  void SetCustomTransition(Engine::SceneObject* source);

  void PreloadNextScene();
  // All answer false, and do nothing, when the navigator is busy or does not know the scene.
  bool NavigateToNextScene() { return NavigateToScene(NextScene); }
  // With copies of the two templates. This scene goes.
  bool NavigateToScene(const SceneReference& scene);
  bool NavigateToScene(const SceneReference& scene, KippoNavigation::SceneTransition* transitionOut,
                       KippoNavigation::SceneTransition* transitionIn,
                       KippoNavigation::LoadingIndicator* progressIndicator, bool unloadCurrentScene);

  // The volume of all sounds: up from silence, and down to it from where it is. In seconds.
  void FadeMasterVolumeIn(float duration = 1);
  void FadeMasterVolumeOut(float duration = 0.5f);

  bool OnTouchBegan(KippoTouch::Touch&) override { return false; }
  void OnTouchMoved(KippoTouch::Touch&) override {}
  void OnTouchEnded(KippoTouch::Touch&) override {}
  void OnTouchCancelled(KippoTouch::Touch&) override {}

  void OnCreate() override;
  void OnEnable() override;
  void OnStart() override { PreloadNextScene(); }
  void OnWillBeDestroyed() override;

 protected:
  // Until it is enabled anew, or one of its touch settings changes.
  void RemoveFromTouchDispatcher();

 private:
  void SyncWithTouchDispatcher();

  bool m_ReceiveTouches = true;
  bool m_PassTouchesThrough = false;
  int m_TouchPriority = 0;
  Engine::AssetHandle<KippoNavigation::LoadingIndicator> m_CustomLoader;
  Engine::AssetHandle<KippoNavigation::SceneTransition> m_CustomTransition;
};

}  // namespace KippoApp
