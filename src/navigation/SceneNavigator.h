#pragma once

#include <map>
#include <memory>
#include <vector>

#include "content/scenes/SceneReference.h"
#include "engine/core/Event.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Singleton.h"
#include "navigation/LoadingIndicator.h"
#include "navigation/SceneController.h"
#include "navigation/SceneTransition.h"

namespace KippoNavigation {

// The singleton that moves the app from scene to scene:
//
//   SceneNavigator* navigator = SceneNavigator::GetInstance();
//   if (navigator && navigator->CanNavigateToScene(m_NextScene))
//     navigator->NavigateToScene(m_NextScene, FadeTransition::Create(), FadeTransition::Create(),
//                                nullptr, true, true);
//
// Scenes are loaded one at a time, beside the one that is on screen. The controller of each registers here
// while the scene is loaded. The first one ever is shown at once; all others wait, switched off, until a
// navigation comes to them.
//
// A navigation covers the old scene, waits for the new one, drops the old one and uncovers the new one. The
// two transitions, the loading indicator, both controllers and the events below are told before and after
// each half. A scene that cannot be shown ends the navigation with an error in the log: the old scene is
// uncovered again.
class SceneNavigator final : public Engine::PersistentSingleton<SceneNavigator> {
 public:
  using SceneReference = KippoCore::Scenes::SceneReference;
  using SceneTransitionEvent = Engine::Event<SceneController*, SceneTransition*>;
  enum class States { Ready = 0, Busy = 1 };

  // The new scene is about to be switched on; the old one is gone.
  Engine::Event<SceneController*> OnWillNavigateToScene;
  // The very end of a navigation.
  Engine::Event<SceneController*> OnDidNavigateToScene;
  // Raised last of all who are told. The controller is that of the old scene, or null.
  SceneTransitionEvent OnSceneWillTransitionOut;
  // Raised first of all who are told.
  SceneTransitionEvent OnSceneDidTransitionOut;
  // The same with the controller of the new scene.
  SceneTransitionEvent OnSceneWillTransitionIn;
  SceneTransitionEvent OnSceneDidTransitionIn;

  // The scene on screen, the one before it, and the one that the last navigation was for.
  const SceneReference& GetCurrentScene() const { return m_CurrentScene; }
  const SceneReference& GetPreviousScene() const { return m_PreviousScene; }
  const SceneReference& GetTargetScene() const { return m_TargetScene; }
  SceneController* GetCurrentSceneController() const { return FindSceneController(m_CurrentScene); }

  // The navigator is ready again before anybody is told that a scene has transitioned in, so that the next
  // navigation may start from there.
  States GetState() const { return m_State; }
  bool IsBusy() const { return m_State == States::Busy; }
  bool IsReady() const { return m_State == States::Ready; }

  // False for a scene that is not in the scene map.
  bool CanNavigateToScene(const SceneReference& scene) const;
  // Without a transition the scene changes at once. When it cannot be done, a warning is logged and the
  // transitions and the indicator are destroyed.
  void NavigateToScene(const SceneReference& scene, SceneTransition* transitionOut,
                       SceneTransition* transitionIn, LoadingIndicator* progressIndicator,
                       bool unloadCurrentScene, bool unloadUnusedAssets);
  // When it cannot be done, the answer is false, and the transitions and the indicator stay the caller's.
  bool TryNavigateToScene(const SceneReference& scene, SceneTransition* transitionOut,
                          SceneTransition* transitionIn, LoadingIndicator* progressIndicator,
                          bool unloadCurrentScene, bool unloadUnusedAssets);

  // Loads a scene ahead of its navigation, after those that wait already, or before them.
  void LoadScene(const SceneReference& scene, bool jumpQueue = false);
  // Has no effect on a load that is running.
  void CancelSceneLoad(const SceneReference& scene);
  // Destroys a scene, and the assets that nothing needs any more. The answer is a task to wait for.
  Engine::TaskHandle UnloadScene(const SceneReference& scene, bool unloadUnusedAssets = true);

  // A scene is loaded once its controller has registered. One that is neither loaded, loading nor queued does
  // not come any more.
  bool SceneIsLoaded(const SceneReference& scene) const;
  bool SceneIsLoading(const SceneReference& scene) const;
  bool SceneIsQueuedForLoading(const SceneReference& scene) const;
  // From 0 to 1.
  float GetSceneLoadProgress(const SceneReference& scene) const;
  float GetTargetSceneLoadProgress() const { return GetSceneLoadProgress(m_TargetScene); }
  // The load that is running now, or null, and its scene.
  Engine::SceneLoad* GetLoadOperation() const { return m_LoadOperation.get(); }
  const SceneReference& GetLoadOperationScene() const { return m_LoadOperationScene; }

  // For scene controllers. The scene is the one that is loading now; without a load, the given or active one.
  void RegisterSceneController(SceneController& controller);
  void RegisterSceneController(SceneController& controller, const SceneReference& scene);

  void OnCreate() override;

 private:
  struct Navigation;

  SceneController* FindSceneController(const SceneReference& scene) const;

  Engine::FrameTask LoadQueuedScenes();
  void EndLoad();
  bool IsComing(const SceneReference& scene) const;
  Engine::FrameTask Unload(SceneReference scene, bool unloadUnusedAssets);

  Engine::FrameTask Navigate(Navigation navigation);
  void SetUp(SceneTransition& transition, SceneTransition::Directions direction);
  void TakeIn(Engine::SceneObject& object);
  Engine::TaskHandle StartRun(const Engine::Ref<SceneTransition>& transition);

  SceneReference m_CurrentScene, m_PreviousScene, m_TargetScene;
  States m_State = States::Ready;
  std::vector<SceneReference> m_LoadQueue;
  Engine::TaskHandle m_LoadTask;
  std::shared_ptr<Engine::SceneLoad> m_LoadOperation;
  SceneReference m_LoadOperationScene;
  std::map<SceneReference, Engine::Ref<SceneController>> m_SceneControllers;
};

}  // namespace KippoNavigation
