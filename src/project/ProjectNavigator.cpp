/*
 * Moves the app between the hub, a playset and the error scene; each navigation is a frame task
 * under its own key. A public call checks the state, sets the new one and starts the task, which
 * covers the screen with a loading scene, leaves the old playset, loads what comes next and ends
 * in Arrive. A failure goes to NavigateToError, which stops the other tasks but leaves
 * m_ContentInfo and the bundles for the way back to the hub to release. The steps write
 * m_ProgressReport, and the spinner reads it each frame.
 */
#include "project/ProjectNavigator.h"

#include <stdexcept>

#include "content/NameOf.h"
#include "content/Paths.h"
#include "content/bundles/AssetBundleMap.h"
#include "content/bundles/adaptors/AssetBundleAdaptorError.h"
#include "content/bundles/adaptors/LowDiskSpaceAssetBundleAdaptor.h"
#include "content/scenes/SceneMap.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/LoadPace.h"
#include "engine/device/Network.h"
#include "engine/frame/LoadHook.h"
#include "engine/frame/World.h"
#include "layout/LayoutComponent.h"
#include "mesh/frames/MeshLoader.h"
#include "navigation/SceneNavigator.h"
#include "project/DebugContext.h"
#include "project/InternetReachabilityRequest.h"
#include "project/ProjectInfo.h"
#include "project/ResourceQueryRequest.h"
#include "touch/TouchDispatcher.h"
#include "utils/components/ObserverCall.h"

using namespace Engine;
using KippoCore::NameOf;
using KippoCore::AssetBundles::AssetBundleAdaptorType;
using KippoCore::AssetBundles::AssetBundleMap;
using KippoCore::AssetBundles::LowDiskSpaceAssetBundleAdaptor;
using KippoCore::Scenes::SceneMap;
using KippoCore::Scenes::SceneReference;
using KippoNavigation::SceneController;
using KippoNavigation::SceneNavigator;
using KippoNavigation::SceneTransition;
using KippoTouch::TouchDispatcher;
using KippoUtils::CallObserver;

namespace KippoApp::Project {
namespace {

using Error = ProjectNavigatorError;
using State = ProjectNavigatorState;

// Keys of the tasks. NavigateToError stops the other two navigations by them, and Arrive uses them
// to end its own.
constexpr char ToContent[] = "NavigateToContent", ToProject[] = "NavigateToProject",
               ToError[] = "NavigateToError";
// Both bundles and the first scene.
constexpr int ContentSteps = 3;

const LoadHook s_Init(LoadHook::AfterFirstScene, &ProjectNavigator::Init);

// Nothing, when the app was built without a description of the project.
template <class T>
std::decay_t<T> Ask(T (ProjectInfo::*question)() const) {
  // The getters return const references or pointers; decay_t makes a value of either, so a missing
  // project can answer with an empty reference or null.
  const ProjectInfo* project = ProjectInfo::GetInstance();
  return project ? (project->*question)() : std::decay_t<T>();
}

AssetBundleAdaptorType GetAdaptorType(const std::string& bundle) {
  return AssetBundleMap::GetInstance().GetAdaptorType(bundle);
}

bool IsNavigating() {
  const SceneNavigator* navigator = SceneNavigator::GetInstance();
  return navigator && navigator->IsBusy();
}

SceneReference GetCurrentScene() {
  const SceneNavigator* navigator = SceneNavigator::GetInstance();
  return navigator ? navigator->GetCurrentScene() : SceneReference();
}

bool IsLoaded(const SceneReference& scene) {
  const SceneNavigator* navigator = SceneNavigator::GetInstance();
  return navigator && navigator->SceneIsLoaded(scene);
}
// Also true for a scene that will never come.
bool IsLoadOver(const SceneReference& scene) {
  const SceneNavigator* navigator = SceneNavigator::GetInstance();
  // A load that failed is neither loaded, loading nor queued, so a wait on this ends as well.
  // Whoever waits must then ask IsLoaded how it went.
  return IsLoaded(scene) || !navigator ||
         (!navigator->SceneIsLoading(scene) && !navigator->SceneIsQueuedForLoading(scene));
}

Error GetError(const std::string& text) {
  // The texts are compared as a whole; one with anything added to it counts as unknown.
  if (text == LowDiskSpaceAssetBundleAdaptor::LowDiskSpaceError) return Error::LowDiskSpace;
  if (text == KippoCore::AssetBundles::AssetBundleAdaptorError::NoInternet) return Error::OdrErrorNoInternet;
  return Error::OdrErrorUnknown;
}

}  // namespace

void ProjectNavigator::Init() {
  // Leaving a playset asks for these defaults again, so they are made before a first playset can
  // push its own settings.
  CreateDefaultSettings();
  ProjectNavigator* navigator = GetInstance();
  navigator->m_ContentInfo = nullptr;
  navigator->m_ProgressReport.Reset();
  navigator->m_State = State::Project;
}

void ProjectNavigator::OnQuit() {
  // The tasks stop first, so that none goes on with a bundle that has been released.
  m_Tasks.StopAllTasks();
  ReleaseAssetBundles();
}

// ---- Engine settings ----

void ProjectNavigator::CreateDefaultSettings() {
  Content::DynamicsManager::CreateDefaultDynamicsManager();
  Content::Physics2DSettings::CreateDefaultPhysics2DSettings();
  Content::TimeManager::CreateDefaultTimeManager();
}

void ProjectNavigator::ApplyContentSettings(const ContentInfo& content) {
  // A playset may leave out some of the settings. The defaults then stay in force, because an
  // earlier playset has been left through DeactivateContent, which pushes them.
  if (auto* settings = content.GetDynamicsManager()) settings->Push();
  if (auto* settings = content.GetPhysics2DSettings()) settings->Push();
  if (auto* settings = content.GetTimeManager()) settings->Push();
}

void ProjectNavigator::ApplyDefaultSettings() {
  if (auto* settings = Content::DynamicsManager::GetDefaultDynamicsManager()) settings->Push();
  if (auto* settings = Content::Physics2DSettings::GetDefaultPhysics2DSettings()) settings->Push();
  if (auto* settings = Content::TimeManager::GetDefaultTimeManager()) settings->Push();
}

bool ProjectNavigator::GetDownloadViaWiFiOnly() const {
  return InternetReachabilityRequest::GetDownloadViaWiFiOnly();
}
void ProjectNavigator::SetDownloadViaWiFiOnly(bool downloadViaWiFiOnly) {
  InternetReachabilityRequest::SetDownloadViaWiFiOnly(downloadViaWiFiOnly);
}

// ---- Which navigations are allowed ----

bool ProjectNavigator::IsBusy() const {
  // These are the states of rest. A scene transition also counts as busy when the state itself is
  // at rest.
  bool isAtHome = m_State == State::Project || m_State == State::Content || m_State == State::Error;
  return !isAtHome || IsNavigating();
}

bool ProjectNavigator::CanNavigateToContent(const ContentInfo* content,
                                            bool isNavigationFromContentAuthorized) const {
  // From the hub any playset may open. From a playset only a different one may, and only if the
  // caller authorizes it. From the error scene the way leads through the hub first.
  if (IsBusy() || !content) return false;
  if (m_State == State::Project) return true;
  return m_State == State::Content && isNavigationFromContentAuthorized && m_ContentInfo &&
         m_ContentInfo.Get() != content;
}

bool ProjectNavigator::CanNavigateToProject() const {
  return !IsBusy() && (m_State == State::Content || m_State == State::Error);
}

void ProjectNavigator::NavigateToContent(ContentInfo* content, bool isNavigationFromContentAuthorized) {
  // Refuse throws, so a navigation that is not allowed changes neither the state nor the progress.
  // Callers that are not sure use TryNavigateToContent.
  if (!CanNavigateToContent(content, isNavigationFromContentAuthorized))
    Refuse("Cannot navigate to content. Is Ready? {0} | Current State: {1} | Content Info: {2}", content);
  // The state changes before the task starts, so a second call is refused as busy even from a
  // listener of the task's first event.
  SetOff(State::NavigateToContent);
  m_Tasks.StartTask(ToContent, NavigateToContentImpl(content));
}

void ProjectNavigator::NavigateToContentScene(ContentInfo* content, const SceneReference& scene) {
  // False means that this way opens from the hub only.
  NavigateToContent(content, false);
  // SetOff has just cleared the field, so it must be filled after the call. The task reads it when
  // both bundles have been fetched.
  m_FirstScene = scene;
}

void ProjectNavigator::NavigateToProject() {
  if (!CanNavigateToProject())
    Refuse("Cannot navigate to project. Is Ready? {0} | Current State: {1} | Content Info: {2}",
           m_ContentInfo.Get());
  SetOff(State::NavigateToProject);
  m_Tasks.StartTask(ToProject, NavigateToProjectImpl());
}

void ProjectNavigator::NavigateToError(Error error, const std::string& adaptorType,
                                       const std::string& message) {
  // While one error is on its way to the screen, later ones are dropped.
  if (m_Tasks.IsRunningTask(ToError)) return;
  // They would go on beside it, and keep their keys from the navigations that come after it.
  m_Tasks.StopTask(ToContent);
  m_Tasks.StopTask(ToProject);
  m_State = State::NavigateToError;
  m_Tasks.StartTask(ToError, NavigateToErrorImpl(error, adaptorType, message));
}

bool ProjectNavigator::TryNavigateToContent(ContentInfo* content, bool isNavigationFromContentAuthorized) {
  if (!CanNavigateToContent(content, isNavigationFromContentAuthorized)) return false;
  NavigateToContent(content, isNavigationFromContentAuthorized);
  return true;
}

bool ProjectNavigator::TryNavigateToProject() {
  if (!CanNavigateToProject()) return false;
  NavigateToProject();
  return true;
}

void ProjectNavigator::Refuse(const char* message, const ContentInfo* content) const {
  // The messages take readiness, state and content name in this order; without a content the name
  // is empty.
  throw std::logic_error(
      Format(message, IsReady() ? "True" : "False", NameOf(m_State), content ? content->GetName() : ""));
}

void ProjectNavigator::SetOff(State state) {
  m_ProgressReport.Reset();
  m_FirstScene.reset();
  m_State = state;
}

void ProjectNavigator::Arrive(const char* navigation, State state) {
  DestroySpinner(nullptr, nullptr);
  // The task that arrives stops itself here to free its key. What follows the call to Arrive must
  // not wait again; it only raises the last event, whose listeners find the navigator at rest and
  // may set off anew.
  m_Tasks.StopTask(navigation);
  m_State = state;
}

// ---- The navigations ----

FrameTask ProjectNavigator::NavigateToContentImpl(ContentHandle next) {
  if (!SceneNavigator::GetInstance()) co_return;
  // Touches stay off until the first scene is loaded, or until the error navigation turns them on
  // again.
  EnableTouches(false);
  WillNavigateToContent.Raise(next.Get());
  CreateLoadingSpinner(Ask(&ProjectInfo::GetNavigateToContentLoadingSpinner), true);
  NavigateToScene(Ask(&ProjectInfo::GetNavigateToContentScene),
                  Ask(&ProjectInfo::GetNavigateToContentTransition));
  while (IsNavigating()) co_await NextFrame();

  // The loading scene is in place by now, so the old playset can be taken down out of sight.
  // Coming from the hub there is none, and only unused assets are released. A task that has
  // already run to its end is not awaited.
  TaskHandle exit = StartTask(m_ContentInfo ? ExitFromContentImpl(m_ContentInfo) : UnloadUnusedAssets());
  if (exit.IsRunning()) co_await exit;

  // Must follow the exit, because DeactivateContent sets this member to null.
  m_ContentInfo = next;
  // Taken before the playset hears that it is being activated, as it may change the rotation. If
  // it fails to open, NavigateToErrorImpl puts the saved values back.
  SaveScreenAutoRotationAndOrientation();
  CallObserver(Ref<ContentInfo>(next), &ContentInfo::OnProjectNavigatorWillActivateContent);
  ApplyContentSettings(*next);

  const std::string resources = next->GetResourceAssetBundleName(), scenes = next->GetSceneAssetBundleName();
  if (resources.empty() || scenes.empty()) {
    FailToLoadMainScene(Format("The content \"{0}\" does not name both its bundles.", next->GetName()));
    // The error navigation has stopped this task, so it has to leave at once. The same holds for
    // the other failures below.
    co_return;
  }
  // Only on-demand bundles are asked about beforehand. If they are available the network is not
  // tested, so no connection is needed at this point. For the other kinds a missing network shows
  // up in CheckFetched.
  if (GetAdaptorType(resources) == AssetBundleAdaptorType::OnDemandResources ||
      GetAdaptorType(scenes) == AssetBundleAdaptorType::OnDemandResources) {
    ResourceQueryRequest query(this, {resources, scenes});
    Log::Message(DebugContext::GetKippoApp(),
                 "ProjectNavigator-> Querying For Content Resource Availability.");
    co_await Until(query);
    query.Dispose();
    if (!query.IsResourceAvailable()) {
      InternetReachabilityRequest internet(this);
      co_await Until(internet);
      if (!internet.IsInternetReachable()) {
        // NavigateToError uses its argument only to name the error in its events, so the member
        // has to be set as well.
        m_Error = internet.GetError();
        NavigateToError(m_Error, "", "Internet is not reachable.");
        co_return;
      }
    }
  }

  NavigateToContentWillLoadAssetBundles.Raise(next.Get());
  // One bundle after the other: if the resources fail, the scenes are not requested.
  Fetch(resources, 0, m_ResourceAssetBundle);
  co_await Until(*m_ResourceAssetBundle);
  if (!CheckFetched(resources, *m_ResourceAssetBundle)) co_return;
  Fetch(scenes, 1, m_SceneAssetBundle);
  co_await Until(*m_SceneAssetBundle);
  if (!CheckFetched(scenes, *m_SceneAssetBundle)) co_return;
  NavigateToContentDidLoadAssetBundles.Raise(next.Get(), true);
  CallObserver(Ref<ContentInfo>(next), &ContentInfo::OnProjectNavigatorDidActivateContent);

  NavigateToContentWillLoadMainScene.Raise(next.Get());
  // A scene chosen through NavigateToContentScene goes before the playset's own main scene.
  const SceneReference scene = m_FirstScene.value_or(next->GetMainScene());
  if (SceneNavigator* navigator = SceneNavigator::GetInstance()) navigator->LoadScene(scene);
  // The last of the three steps: with the scene half loaded the total is 2/3 + 0.5/3, shown as
  // 83%.
  m_ProgressReport.Index = 2;
  m_ProgressReport.Item = std::make_unique<LoadSceneProgressReportItem>(scene);
  {
    // The block bounds its life, so it is gone before the transition begins.
    const LoadHurry hurry;
    while (!IsLoadOver(scene)) co_await NextFrame();
  }
  if (!IsLoaded(scene)) {
    FailToLoadMainScene(Format("The main scene of \"{0}\" could not be loaded.", next->GetName()));
    co_return;
  }
  EnableTouches(true);
  NavigateToContentDidLoadMainScene.Raise(next.Get(), true);
  // Compared after the transition: if the current scene is still this one, the new scene was not
  // shown and the navigation counts as failed.
  const SceneReference before = GetCurrentScene();
  NavigateToScene(scene, Ask(&ProjectInfo::GetNavigateToContentTransition));
  while (IsNavigating()) co_await NextFrame();
  if (GetCurrentScene() == before) {
    FailToLoadMainScene(Format("The main scene of \"{0}\" went before it was shown.", next->GetName()));
    co_return;
  }

  m_ProgressReport.Reset();
  Arrive(ToContent, State::Content);
  DidNavigateToContent.Raise(next.Get());
}

// The texts are taken by value because the task outlives the call that starts it, and the caller's
// strings may be gone after the first wait.
FrameTask ProjectNavigator::NavigateToErrorImpl(Error error, std::string adaptorType, std::string message) {
  EnableTouches(true);
  ContentHandle content = m_ContentInfo;
  const std::string name = NameOf(error);
  WillNavigateToError.Raise(content.Get(), name, adaptorType, message);
  while (IsNavigating()) co_await NextFrame();
  // Starts only after the wait above, since a navigation that was stopped may have left a
  // transition running.
  NavigateToScene(Ask(&ProjectInfo::GetNavigateToErrorScene),
                  Ask(&ProjectInfo::GetNavigateToErrorTransition));
  while (IsNavigating()) co_await NextFrame();
  ApplyScreenAutoRotationAndOrientation();
  Arrive(ToError, State::Error);
  DidNavigateToError.Raise(content.Get(), name, adaptorType, message);
}

FrameTask ProjectNavigator::NavigateToProjectImpl() {
  if (!SceneNavigator::GetInstance()) co_return;
  // Held for the whole way: the exit clears m_ContentInfo, but the last event still names the
  // playset that was left.
  ContentHandle content = m_ContentInfo;
  EnableTouches(false);
  WillNavigateToProject.Raise(content.Get());
  // This way reports no progress, so the percentage is switched off.
  CreateLoadingSpinner(Ask(&ProjectInfo::GetNavigateToProjectLoadingSpinner), false);
  NavigateToScene(Ask(&ProjectInfo::GetNavigateToProjectScene),
                  Ask(&ProjectInfo::GetNavigateToProjectTransition));
  while (IsNavigating()) co_await NextFrame();
  // After an error this is also where the bundles of the playset that failed are released.
  TaskHandle exit = StartTask(ExitFromContentImpl(content));
  if (exit.IsRunning()) co_await exit;

  const SceneReference hub = Ask(&ProjectInfo::GetMainScene);
  if (SceneNavigator* navigator = SceneNavigator::GetInstance()) navigator->LoadScene(hub);
  {
    const LoadHurry hurry;
    while (!IsLoadOver(hub)) co_await NextFrame();
  }
  EnableTouches(true);
  NavigateToScene(hub, Ask(&ProjectInfo::GetNavigateToProjectTransition));
  while (IsNavigating()) co_await NextFrame();
  Arrive(ToProject, State::Project);
  DidNavigateToProject.Raise(content.Get());
}

FrameTask ProjectNavigator::ExitFromContentImpl(ContentHandle content) {
  WillExitFromContent.Raise(content.Get());
  TaskHandle deactivation = StartTask(DeactivateContent(content));
  if (deactivation.IsRunning()) co_await deactivation;
  TaskHandle unload = StartTask(UnloadContentScenes(content));
  if (unload.IsRunning()) co_await unload;
  // The saved rotation belongs to the playset that was left; a later error must not bring it back.
  m_ScreenAutoRotation.reset();
  DidExitFromContent.Raise(content.Get());
}

FrameTask ProjectNavigator::DeactivateContent(ContentHandle content) {
  CallObserver(Ref<ContentInfo>(content), &ContentInfo::OnProjectNavigatorWillDeactivateContent);
  // Keep this order: mesh loads are cancelled, a frame passes, and only then are the bundles
  // released.
  if (auto* loader = KippoEngine::MeshLoader::GetInstance()) loader->CancelAllLoadOperations();
  co_await NextFrame();
  ReleaseAssetBundles();
  m_ContentInfo = nullptr;
  ApplyDefaultSettings();
  // Comes after the bundles and m_ContentInfo are let go, so that what only they held counts as
  // unused.
  TaskHandle unload = StartTask(UnloadUnusedAssets());
  if (unload.IsRunning()) co_await unload;
  CallObserver(Ref<ContentInfo>(content), &ContentInfo::OnProjectNavigatorDidDeactivateContent);
  co_await NextFrame();
}

FrameTask ProjectNavigator::UnloadContentScenes(ContentHandle content) {
  // The scenes are gathered before the first unload, so the search does not walk a list that
  // unloading changes. Without a content the list stays empty.
  std::vector<SceneReference> scenes;
  if (content) {
    const std::string folder = content->GetSubmodulePath();
    for (const auto& scene : Scenes::All())
      if (KippoCore::IsInFolder(scene->GetPath(), folder))
        scenes.push_back(SceneMap::GetSceneReference(scene->GetPath()));
  }
  for (const SceneReference& scene : scenes) {
    // Asked for anew in each round, because the wait for an unload lies between and the navigator
    // may have gone meanwhile.
    SceneNavigator* navigator = SceneNavigator::GetInstance();
    if (!navigator || scene == SceneReference()) continue;
    TaskHandle unload = navigator->UnloadScene(scene);
    if (unload.IsRunning()) co_await unload;
  }
  co_await NextFrame();
}

FrameTask ProjectNavigator::UnloadUnusedAssets() {
  // Inside a callback, what has gone still holds its assets.
  if (World::Current().IsInCallback()) co_await EndOfFrame();
  AssetStore::Get().ReleaseUnused();
}

// ---- Steps ----

void ProjectNavigator::EnableTouches(bool areEnabled) {
  if (TouchDispatcher* dispatcher = TouchDispatcher::GetInstance()) dispatcher->SetEnabled(areEnabled);
}

void ProjectNavigator::NavigateToScene(const SceneReference& scene, const SceneTransition* transition) {
  SceneNavigator* navigator = SceneNavigator::GetInstance();
  if (!navigator) return;
  // The project's transition is a template, so the way out and the way in get a copy each; without
  // one both stay null.
  SceneTransition* out = transition ? &Clone(*transition) : nullptr;
  SceneTransition* in = transition ? &Clone(*transition) : nullptr;
  navigator->NavigateToScene(scene, out, in, nullptr, true, true);
}

void ProjectNavigator::Fetch(const std::string& bundle, int step, AssetBundleReference::Pointer& reference) {
  Log::Message(DebugContext::GetKippoApp(),
               "ProjectNavigator-> Finding or creating reference to asset bundle: {0}", bundle);
  reference = AssetBundleReference::FindOrCreateReference(bundle);
  // Balanced by ReleaseAssetBundles, which runs on leaving the playset and on quitting.
  reference->Retain();
  // Until the first fetch the report is in its reset state and the spinner reads 0.
  m_ProgressReport.Count = ContentSteps;
  m_ProgressReport.Index = step;
  m_ProgressReport.Item = std::make_unique<LoadAssetBundleProgressReportItem>(reference);
}

bool ProjectNavigator::CheckFetched(const std::string& bundle, const AssetBundleReference& reference) {
  Log::Message(DebugContext::GetKippoApp(),
               "ProjectNavigator-> Completed finding or creating reference to asset bundle: {0}", bundle);
  const std::string message = reference.GetError();
  if (message.empty()) return true;
  Log::Error(DebugContext::GetKippoApp(), "{0}", message);
  // The qualifier is needed: inside the class the plain name finds the member GetError, not the
  // function that maps texts.
  m_Error = Project::GetError(message);
  AssetBundleAdaptorType adaptorType = GetAdaptorType(bundle);
  // For a hosted bundle the present network goes before the text: no network, or the mobile one
  // with Wi-Fi only, gives its own error. Otherwise the mapped error stands.
  if (adaptorType == AssetBundleAdaptorType::HostedAssetBundle) {
    NetworkReachability network = Network::GetReachability();
    if (network == NetworkReachability::None)
      m_Error = Error::OdrErrorNoInternet;
    else if (network == NetworkReachability::Carrier && GetDownloadViaWiFiOnly())
      m_Error = Error::OdrErrorNoWiFi;
  }
  // Listeners hear of the failure before the error navigation sets off. That navigation stops the
  // calling task, so on false the caller must return.
  NavigateToContentDidLoadAssetBundles.Raise(m_ContentInfo.Get(), false);
  NavigateToError(m_Error, NameOf(adaptorType), message);
  return false;
}

void ProjectNavigator::FailToLoadMainScene(const std::string& message) {
  Log::Error(DebugContext::GetKippoApp(), "{0}", message);
  m_Error = Error::OdrErrorUnknown;
  // Also raised when a playset lacks a bundle name, and then without the event that announces the
  // load.
  NavigateToContentDidLoadMainScene.Raise(m_ContentInfo.Get(), false);
  NavigateToError(m_Error, "", message);
}

void ProjectNavigator::ReleaseAssetBundles() {
  AssetBundleReference::ReleaseAndForget(m_ResourceAssetBundle);
  AssetBundleReference::ReleaseAndForget(m_SceneAssetBundle);
}

void ProjectNavigator::SaveScreenAutoRotationAndOrientation() {
  m_ScreenAutoRotation = Screen::GetAllowedRotations();
  m_ScreenOrientation = Screen::GetOrientation();
}

void ProjectNavigator::ApplyScreenAutoRotationAndOrientation() {
  // Empty when nothing was saved or it has been given back already. The reset below makes a second
  // call do nothing.
  if (!m_ScreenAutoRotation) return;
  Screen::SetAllowedRotations(*m_ScreenAutoRotation);
  Screen::SetOrientation(m_ScreenOrientation);
  m_ScreenAutoRotation.reset();
}

// ---- The spinner ----

LoadingSpinner* ProjectNavigator::MakeLoadingSpinner(const SceneObject* source) {
  if (source) {
    SceneObject& copy = Clone(*source);
    copy.SetActive(false);
    // The copy has just been switched off, so the search has to include inactive objects.
    if (LoadingSpinner* spinner = copy.GetComponentInChildren<LoadingSpinner>(true)) return spinner;
    // A template without a LoadingSpinner is thrown away, and the app's own spinner takes its
    // place.
    Destroy(&copy);
  }
  return LoadingSpinner::Create();
}

void ProjectNavigator::CreateLoadingSpinner(const SceneObject* source, bool showsProgress) {
  LoadingSpinner* spinner = nullptr;
  try {
    spinner = MakeLoadingSpinner(source);
  } catch (...) {
    // The way is worth more than the spinner.
    Log::CurrentException(DebugContext::GetKippoApp());
  }
  if (!spinner) return;
  // The spinner may sit below the top of its copy, and the whole copy is to be shown and
  // destroyed. The root must be taken before SetParent, after which it would be the navigator's
  // own.
  m_Spinner = &spinner->GetSceneObject().GetRoot();
  m_Spinner->SetParent(&GetSceneObject());
  for (auto* component : m_Spinner->GetComponentsInChildren<KippoLayout::LayoutComponent>(true))
    component->SetApplyOnUpdate(true);
  spinner->SetProgressTextEnabled(showsProgress);
  // The callback holds a Ref and gives 0 once the navigator is gone. The cast cuts off the
  // fraction: two steps of three show as 66%.
  if (showsProgress)
    spinner->UpdateProgressImpl = [navigator = Ref<ProjectNavigator>(this)] {
      return navigator ? static_cast<int>(navigator->m_ProgressReport.GetTotalProgress() * 100) : 0;
    };
  SceneNavigator* navigator = SceneNavigator::GetInstance();
  // The spinner appears when the old scene is out, stays through the arrival of the loading scene
  // and goes when the next scene is about to come in.
  Subscribe<&SceneNavigator::OnSceneDidTransitionOut, &ProjectNavigator::ShowSpinner>(navigator);
  Subscribe<&SceneNavigator::OnSceneDidTransitionIn, &ProjectNavigator::ReleaseSpinner>(navigator);
}

void ProjectNavigator::ShowSpinner(SceneController*, SceneTransition*) {
  // Once for each spinner, so that the second transition out does not switch it on again.
  Unsubscribe<&SceneNavigator::OnSceneDidTransitionOut, &ProjectNavigator::ShowSpinner>(
      SceneNavigator::GetInstance());
  if (m_Spinner) m_Spinner->SetActive(true);
}

void ProjectNavigator::ReleaseSpinner(SceneController*, SceneTransition*) {
  SceneNavigator* navigator = SceneNavigator::GetInstance();
  Unsubscribe<&SceneNavigator::OnSceneDidTransitionIn, &ProjectNavigator::ReleaseSpinner>(navigator);
  // Subscribed only now that the loading scene is in; any earlier, that scene's own arrival would
  // destroy the spinner.
  Subscribe<&SceneNavigator::OnSceneWillTransitionIn, &ProjectNavigator::DestroySpinner>(navigator);
}

void ProjectNavigator::DestroySpinner(SceneController*, SceneTransition*) {
  SceneNavigator* navigator = SceneNavigator::GetInstance();
  // Arrive calls this too, whatever point the spinner has reached, so all three subscriptions are
  // taken back and not just the last.
  Unsubscribe<&SceneNavigator::OnSceneDidTransitionOut, &ProjectNavigator::ShowSpinner>(navigator);
  Unsubscribe<&SceneNavigator::OnSceneDidTransitionIn, &ProjectNavigator::ReleaseSpinner>(navigator);
  Unsubscribe<&SceneNavigator::OnSceneWillTransitionIn, &ProjectNavigator::DestroySpinner>(navigator);
  Destroy(m_Spinner.Get());
}

}  // namespace KippoApp::Project

ENGINE_CLASS(KippoApp::Project::ProjectNavigator)
