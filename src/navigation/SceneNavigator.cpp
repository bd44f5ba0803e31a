/*
 * Moves the app between scenes with frame tasks that share the load queue, the controller map and
 * the scene references. One loop, started in OnCreate, takes scenes from the queue; while a scene
 * loads, its controller registers itself in the map. A navigation puts its target at the head of
 * the queue, runs the out transition, waits for the target to appear in the map, swaps the scenes
 * and runs the in transition. Objects are held by Ref across waits and looked up again afterwards,
 * since they may be destroyed in between.
 */
#include "navigation/SceneNavigator.h"

#include <algorithm>

#include "content/scenes/SceneMap.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/LoadPace.h"
#include "engine/frame/World.h"
#include "navigation/EmptyLoadProgressIndicator.h"
#include "navigation/EmptyTransition.h"
#include "utils/components/ObserverCall.h"

using namespace Engine;
using KippoCore::Scenes::SceneMap;
using KippoUtils::CallObserver;

namespace KippoNavigation {
namespace {

using SceneReference = SceneNavigator::SceneReference;
using Observer = ISceneTransitionObserver;
using Hook = void (Observer::*)(SceneController*, SceneTransition*);

// The GUID alone decides; a reference with a path but no GUID counts as empty.
bool IsEmpty(const SceneReference& scene) { return scene.GetGuid().empty(); }

// The target of a reference unless its end has come.
template <class T>
T* Find(const Ref<T>& reference) {
  T* target = reference.Get();
  return target && !target->IsBeingDestroyed() ? target : nullptr;
}

// A controller whose IsReady throws counts as ready. Navigate asks once a frame, so a no would
// keep it waiting with the old scene covered.
bool IsReadyToShow(SceneController& controller) {
  try {
    return controller.IsReady();
  } catch (...) {
    // It would only fail again.
    Log::CurrentException(&controller);
    return true;
  }
}

// An ended scene leaves nothing behind. One that was emptied otherwise, or that the engine made to put the
// first objects into, would stay for good.
void CloseEmptyScenes() {
  const Scene& active = Scenes::GetActive();
  // Roots marked for destruction count as gone, so a scene can be closed in the same call that
  // destroyed its content. A scene without roots passes all_of as well. The active scene is spared
  // in either case.
  auto isGone = [](const auto& root) { return root->IsBeingDestroyed(); };
  for (const auto& scene : Scenes::All())
    if (scene.get() != &active && std::ranges::all_of(scene->GetRoots(), isGone)) Scenes::Close(*scene);
}

}  // namespace

// What takes part in a navigation.
struct SceneNavigator::Navigation {
  SceneReference Target;
  Ref<SceneTransition> Out, In;
  Ref<LoadingIndicator> Indicator;
  bool UnloadCurrentScene, UnloadUnusedAssets;

  // What will happen is told from the transition to the controller and the listeners, what did happen the
  // other way round.
  void TellWill(Hook hook, const SceneTransitionEvent& event, const Ref<SceneController>& controller,
                const Ref<SceneTransition>& transition) const {
    // Both transitions hear of both halves. For the out half the order is Out, In, indicator,
    // controller, event; for the in half the first two change places.
    const Ref<SceneTransition>& other = transition == Out ? In : Out;
    for (const Ref<Observer>& observer : {Ref<Observer>(transition), Ref<Observer>(other),
                                          Ref<Observer>(Indicator), Ref<Observer>(controller)})
      CallObserver(observer, hook, controller.Get(), transition.Get());
    event.Raise(controller.Get(), transition.Get());
  }
  void TellDid(Hook hook, const SceneTransitionEvent& event, const Ref<SceneController>& controller,
               const Ref<SceneTransition>& transition) const {
    const Ref<SceneTransition>& other = transition == Out ? In : Out;
    event.Raise(controller.Get(), transition.Get());
    // The transitions come last because by default they destroy their objects in
    // OnSceneDidTransitionIn; the listeners, the controller and the indicator are told before
    // that.
    for (const Ref<Observer>& observer : {Ref<Observer>(controller), Ref<Observer>(Indicator),
                                          Ref<Observer>(other), Ref<Observer>(transition)})
      CallObserver(observer, hook, controller.Get(), transition.Get());
  }
};

// Null also for a registered controller that is being destroyed. SceneIsLoaded goes by the map
// entry alone, so a scene can count as loaded and still have no controller here.
SceneController* SceneNavigator::FindSceneController(const SceneReference& scene) const {
  auto found = m_SceneControllers.find(scene);
  return IsEmpty(scene) || found == m_SceneControllers.end() ? nullptr : Find(found->second);
}

// ---- Loading ----

bool SceneNavigator::SceneIsLoaded(const SceneReference& scene) const {
  return !IsEmpty(scene) && m_SceneControllers.contains(scene);
}
bool SceneNavigator::SceneIsLoading(const SceneReference& scene) const {
  // Between loads m_LoadOperationScene is empty; the first test keeps an empty reference from
  // matching it.
  return !IsEmpty(scene) && scene == m_LoadOperationScene;
}
bool SceneNavigator::SceneIsQueuedForLoading(const SceneReference& scene) const {
  return std::ranges::find(m_LoadQueue, scene) != m_LoadQueue.end();
}
float SceneNavigator::GetSceneLoadProgress(const SceneReference& scene) const {
  if (SceneIsLoaded(scene)) return 1;
  // The scene is named before LoadAsync returns its operation, so the operation can still be null;
  // progress is 0 then, as it is for a queued scene.
  return SceneIsLoading(scene) && m_LoadOperation ? m_LoadOperation->GetProgress() : 0;
}

void SceneNavigator::LoadScene(const SceneReference& scene, bool jumpQueue) {
  if (IsEmpty(scene) || SceneIsLoaded(scene) || SceneIsLoading(scene)) return;
  if (jumpQueue) {
    // Removing the earlier entry first keeps a scene from standing in the queue twice: with A, B
    // and C waiting, a jump by C gives C, A, B. Without a jump, a queued scene keeps its place.
    std::erase(m_LoadQueue, scene);
    m_LoadQueue.insert(m_LoadQueue.begin(), scene);
  } else if (!SceneIsQueuedForLoading(scene)) {
    m_LoadQueue.push_back(scene);
  }
}

void SceneNavigator::CancelSceneLoad(const SceneReference& scene) { std::erase(m_LoadQueue, scene); }

// The handle is kept because IsComing has to know whether the queue is still being worked on.
void SceneNavigator::OnCreate() { m_LoadTask = StartTask(LoadQueuedScenes()); }

FrameTask SceneNavigator::LoadQueuedScenes() {
  // Asked before each load and each idle frame. Once the navigator is disabled the loop ends,
  // IsComing turns false, and a navigation stops waiting for a load that would not start.
  while (IsEnabled()) {
    if (m_LoadQueue.empty()) {
      co_await NextFrame();
      continue;
    }
    // This must be set before the load starts, because a controller that registers during the load
    // takes its key from here.
    m_LoadOperationScene = m_LoadQueue.front();
    m_LoadQueue.erase(m_LoadQueue.begin());
    m_LoadOperation = Scenes::LoadAsync(m_LoadOperationScene.GetScenePath());
    co_await Until(*m_LoadOperation);
    EndLoad();
  }
}

void SceneNavigator::EndLoad() {
  // The controller registers while the scene is loaded. Without one, nothing could ever hide or end the
  // scene.
  if (Scene* scene = m_LoadOperation->GetScene(); scene && !SceneIsLoaded(m_LoadOperationScene)) {
    Log::Error(scene, "The scene \"{0}\" has no scene controller.", m_LoadOperationScene.GetScenePath());
    Scenes::Close(*scene);
  }
  // Both are cleared only after the check above, which needs them. From here on a registering
  // controller goes by its own scene again.
  m_LoadOperation.reset();
  m_LoadOperationScene = {};
}

// Navigate waits on this. It turns false without the scene being loaded when, for example, the
// load has failed or CancelSceneLoad took the scene from the queue.
bool SceneNavigator::IsComing(const SceneReference& scene) const {
  return m_LoadTask.IsRunning() && (SceneIsLoading(scene) || SceneIsQueuedForLoading(scene));
}

TaskHandle SceneNavigator::UnloadScene(const SceneReference& scene, bool unloadUnusedAssets) {
  return StartTask(Unload(scene, unloadUnusedAssets));
}

// The scene is taken by value: Navigate passes a member of the very controller that is destroyed
// here, and the task may go on in a later frame.
FrameTask SceneNavigator::Unload(SceneReference scene, bool unloadUnusedAssets) {
  if (auto found = m_SceneControllers.find(scene); found != m_SceneControllers.end()) {
    Ref<SceneController> controller = found->second;
    // The controller is told while it is still in the map. The callback may change the map or
    // destroy the controller, so the entry is erased by key instead of through the iterator, and
    // the controller is tested again before Destroy.
    CallObserver(controller, &SceneController::OnWillBeDestroyed);
    m_SceneControllers.erase(scene);
    if (controller) Destroy(&controller->GetContent());
    if (scene == m_CurrentScene) m_CurrentScene = {};
  }
  // Only this step can make the task wait; without it, or outside a callback, the task runs
  // through in one go.
  if (unloadUnusedAssets) {
    // Inside a callback the scene still holds its assets.
    if (World::Current().IsInCallback()) co_await EndOfFrame();
    AssetStore::Get().ReleaseUnused();
  }
  CloseEmptyScenes();
}

void SceneNavigator::RegisterSceneController(SceneController& controller) {
  // The active scene is only the fallback; the other overload prefers the scene that is being
  // loaded.
  const std::string& path = Scenes::GetActive().GetPath();
  // A scene made at run time has no path.
  RegisterSceneController(controller, path.empty() ? SceneReference() : SceneMap::GetSceneReference(path));
}

void SceneNavigator::RegisterSceneController(SceneController& controller, const SceneReference& scene) {
  const SceneReference& key = IsEmpty(m_LoadOperationScene) ? scene : m_LoadOperationScene;
  controller.SetScene(key);
  m_SceneControllers[key] = &controller;
  // This holds for the first scene, and again after the current one was unloaded. Only the
  // controller itself is told, with a null transition, and no event is raised, so its hooks must
  // cope with null.
  if (IsEmpty(m_CurrentScene)) {
    m_CurrentScene = key;
    controller.OnSceneWillTransitionIn(&controller, nullptr);
    controller.OnSceneDidTransitionIn(&controller, nullptr);
  } else {
    controller.GetContent().SetActive(false);
  }
}

// ---- Navigation ----

bool SceneNavigator::CanNavigateToScene(const SceneReference& scene) const {
  return !IsEmpty(scene) && !IsBusy() && scene != m_CurrentScene && SceneMap::Contains(scene.GetGuid());
}

bool SceneNavigator::TryNavigateToScene(const SceneReference& scene, SceneTransition* transitionOut,
                                        SceneTransition* transitionIn, LoadingIndicator* progressIndicator,
                                        bool unloadCurrentScene, bool unloadUnusedAssets) {
  if (!CanNavigateToScene(scene)) return false;
  NavigateToScene(scene, transitionOut, transitionIn, progressIndicator, unloadCurrentScene,
                  unloadUnusedAssets);
  return true;
}

void SceneNavigator::NavigateToScene(const SceneReference& scene, SceneTransition* transitionOut,
                                     SceneTransition* transitionIn, LoadingIndicator* progressIndicator,
                                     bool unloadCurrentScene, bool unloadUnusedAssets) {
  if (CanNavigateToScene(scene)) {
    StartTask(Navigate(
        {scene, transitionOut, transitionIn, progressIndicator, unloadCurrentScene, unloadUnusedAssets}));
    return;
  }
  // The caller has handed these objects over, so a refused navigation has to destroy them.
  // TryNavigateToScene checks first and does not get here with a refused scene.
  if (transitionOut) Destroy(&transitionOut->GetSceneObject());
  if (transitionIn) Destroy(&transitionIn->GetSceneObject());
  if (progressIndicator) Destroy(&progressIndicator->GetSceneObject());
  Log::Warning(this,
               "SceneNavigator : NavigateToScene \"{0}\" aborted because it is the current scene or a "
               "navigation is already in progress.",
               scene.GetScenePath());
}

FrameTask SceneNavigator::Navigate(Navigation navigation) {
  // Set before the first wait, so that CanNavigateToScene refuses a second navigation while this
  // one is under way.
  m_State = States::Busy;
  m_TargetScene = navigation.Target;
  // The optional lets the hurry end before the task does, as soon as the new scene is ready.
  std::optional<LoadHurry> hurry(std::in_place);
  // This does nothing for a scene that is loaded or loading. A queued one moves to the front, but
  // a load of another scene that is already running is finished first.
  LoadScene(m_TargetScene, true);
  // Empty parts stand in for missing ones, so the steps below are the same for every navigation.
  if (!navigation.In) navigation.In = &EmptyTransition::Create();
  SetUp(*navigation.In, SceneTransition::Directions::In);
  if (!navigation.Out) navigation.Out = &EmptyTransition::Create();
  SetUp(*navigation.Out, SceneTransition::Directions::Out);
  if (!navigation.Indicator) navigation.Indicator = &EmptyLoadProgressIndicator::Create();
  TakeIn(navigation.Indicator->GetSceneObject());

  // Kept apart from m_CurrentScene, which changes below while the old controller is still needed
  // for unloading.
  Ref<SceneController> previous = GetCurrentSceneController();
  navigation.TellWill(&Observer::OnSceneWillTransitionOut, OnSceneWillTransitionOut, previous,
                      navigation.Out);
  co_await StartRun(navigation.Out);
  navigation.TellDid(&Observer::OnSceneDidTransitionOut, OnSceneDidTransitionOut, previous, navigation.Out);

  while (!SceneIsLoaded(m_TargetScene) && IsComing(m_TargetScene)) co_await NextFrame();

  // The references move on only now, so GetCurrentScene names the old scene until the out
  // transition has ended. Going from B to C after A gives current C and previous B; if C fails,
  // the saved value restores current B and previous A.
  SceneReference sceneBeforePrevious = m_PreviousScene;
  m_PreviousScene = m_CurrentScene;
  m_CurrentScene = m_TargetScene;
  Ref<SceneController> next = GetCurrentSceneController();
  if (next) {
    // The old scene goes before the new one is switched on. Since m_CurrentScene already names the
    // target, Unload does not clear it.
    if (Find(previous) && navigation.UnloadCurrentScene) {
      // Waiting for a task that has ended would take a frame, and leave its picture empty.
      TaskHandle unload = UnloadScene(previous->GetScene(), navigation.UnloadUnusedAssets);
      if (unload.IsRunning()) co_await unload;
    }
    OnWillNavigateToScene.Raise(next.Get());
    // Tested again because a listener of the event may have destroyed the scene.
    if (next) next->GetContent().SetActive(true);
    while (Find(next) && !IsReadyToShow(*next)) co_await NextFrame();
  }

  // The new scene may load another one already.
  hurry.reset();

  // False when the scene never registered, and also when it was destroyed while it was getting
  // ready.
  bool hasArrived = Find(next);
  if (hasArrived) {
    // The new scene has to become active before the cleanup: CloseEmptyScenes spares the active
    // scene and would otherwise pass over the old one.
    if (Scene* scene = next->GetSceneObject().GetScene()) Scenes::SetActive(*scene);
    CloseEmptyScenes();
  } else {
    Log::Error(this, "SceneNavigator : Scene \"{0}\" was loaded but did not register with SceneNavigator.",
               m_TargetScene.GetScenePath());
    // Back to the scene that was there, as if it were the new one.
    std::erase_if(m_SceneControllers, [](const auto& entry) { return !Find(entry.second); });
    // The dead entries had to go first, because SceneIsLoaded asks only the map. If the old scene
    // is gone too, the current scene is left empty and the next controller to register is shown at
    // once.
    m_CurrentScene = SceneIsLoaded(m_PreviousScene) ? m_PreviousScene : SceneReference();
    m_PreviousScene = sceneBeforePrevious;
    next = GetCurrentSceneController();
    if (next) next->GetContent().SetActive(true);
  }

  navigation.TellWill(&Observer::OnSceneWillTransitionIn, OnSceneWillTransitionIn, next, navigation.In);
  co_await StartRun(navigation.In);
  m_State = States::Ready;
  navigation.TellDid(&Observer::OnSceneDidTransitionIn, OnSceneDidTransitionIn, next, navigation.In);
  // A navigation that fell back to the old scene ends without this event.
  if (hasArrived) OnDidNavigateToScene.Raise(next.Get());
}

void SceneNavigator::SetUp(SceneTransition& transition, SceneTransition::Directions direction) {
  transition.SetDirection(direction);
  // The suffix tells two copies of one template apart: "Fade" becomes "FadeIn" and "FadeOut".
  transition.SetName(transition.GetName() + (direction == SceneTransition::Directions::In ? "In" : "Out"));
  TakeIn(transition.GetSceneObject());
}

// It outlives the old scene there.
void SceneNavigator::TakeIn(SceneObject& object) {
  object.SetActive(false);
  object.SetParent(&GetSceneObject());
}

TaskHandle SceneNavigator::StartRun(const Ref<SceneTransition>& transition) {
  if (!transition) return {};
  // Run is virtual and may throw before it returns a task. Let through, that would end Navigate
  // halfway with m_State still Busy, and every later navigation would be refused.
  try {
    return StartTask(transition->Run());
  } catch (...) {
    Log::CurrentException(transition.Get());
    return {};
  }
}

}  // namespace KippoNavigation

ENGINE_CLASS(KippoNavigation::SceneNavigator)
