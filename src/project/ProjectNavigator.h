#pragma once

#include <optional>
#include <string>

#include "content/bundles/AssetBundleReference.h"
#include "engine/core/Event.h"
#include "engine/device/Device.h"
#include "engine/scene/Singleton.h"
#include "navigation/SceneTransition.h"
#include "project/LoadingSpinner.h"
#include "project/ProgressReport.h"
#include "project/ProjectNavigatorError.h"
#include "project/ProjectNavigatorState.h"
#include "project/settings/ContentInfo.h"
#include "utils/components/FrameTaskHelper.h"

namespace KippoApp::Project {

// The singleton that navigates between the app's hub and its playsets:
//
//   ProjectNavigator* navigator = ProjectNavigator::GetInstance();
//   if (navigator) navigator->TryNavigateToContent(m_ContentInfo.Get(), false);
//
// On the way into a playset it shows a scene of its own with a spinner, puts the playset's engine settings in
// force, fetches its two bundles and loads its first scene. On the way out it lets all of that go again. When
// a playset does not open, a scene says why, and leads back to the hub.
//
// While it loads, touches are off. Every navigation ends with touches on.
class ProjectNavigator final : public Engine::PersistentSingleton<ProjectNavigator> {
 public:
  using ContentInfo = Content::ContentInfo;
  using AssetBundleReference = KippoCore::AssetBundles::AssetBundleReference;
  using ContentEvent = Engine::Event<ContentInfo*>;
  using ContentResultEvent = Engine::Event<ContentInfo*, bool>;
  // The error's name, the name of the bundle's adaptor type, and a message.
  using ErrorEvent = Engine::Event<ContentInfo*, const std::string&, const std::string&, const std::string&>;

  // Notes the engine's settings as the defaults, and allows navigations. It runs by itself when the app
  // starts.
  static void Init();

  // Puts a playset's settings of physics and time in force, or those that the app started with.
  static void CreateDefaultSettings();
  static void ApplyContentSettings(const ContentInfo& content);
  static void ApplyDefaultSettings();

  // The Will and Did of each navigation come first and last. The navigator is ready again before anybody
  // hears a Did, so that the next navigation may start from there.
  ContentEvent DidNavigateToContent, WillNavigateToContent;
  ContentEvent WillExitFromContent, DidExitFromContent;
  ContentEvent DidNavigateToProject, WillNavigateToProject;
  ErrorEvent DidNavigateToError, WillNavigateToError;
  ContentEvent NavigateToContentWillLoadAssetBundles;
  ContentResultEvent NavigateToContentDidLoadAssetBundles;
  ContentEvent NavigateToContentWillLoadMainScene;
  ContentResultEvent NavigateToContentDidLoadMainScene;

  ProjectNavigatorState GetState() const { return m_State; }
  // The playset that the child is in or on the way to; null in the hub.
  ContentInfo* GetContentInfo() const { return m_ContentInfo.Get(); }
  // The last one; it is never reset.
  ProjectNavigatorError GetError() const { return m_Error; }
  // Of the way into a playset.
  const ProgressReport& GetProgressReport() const { return m_ProgressReport; }
  // The bundles of the playset, or null.
  const AssetBundleReference::Pointer& GetResourceAssetBundle() const { return m_ResourceAssetBundle; }
  const AssetBundleReference::Pointer& GetSceneAssetBundle() const { return m_SceneAssetBundle; }
  bool IsBusy() const;
  bool IsReady() const { return !IsBusy(); }

  // The parents' choice, which is kept between two runs.
  bool GetDownloadViaWiFiOnly() const;
  void SetDownloadViaWiFiOnly(bool downloadViaWiFiOnly);

  // From the hub every playset can be reached, from a playset another one only when that is authorized.
  bool CanNavigateToContent(const ContentInfo* content, bool isNavigationFromContentAuthorized) const;
  // Throws when it cannot be done.
  void NavigateToContent(ContentInfo* content, bool isNavigationFromContentAuthorized);
  // When it cannot be done, the answer is false.
  bool TryNavigateToContent(ContentInfo* content, bool isNavigationFromContentAuthorized);
  // For developers: from the hub into any scene of a playset, in place of its first. Throws as the others do.
  void NavigateToContentScene(ContentInfo* content, const KippoCore::Scenes::SceneReference& scene);

  // Back to the hub, from a playset or from the scene that says what went wrong.
  bool CanNavigateToProject() const;
  void NavigateToProject();
  bool TryNavigateToProject();

  // To the scene that says what went wrong; see ErrorEvent. It ends any other navigation. Only the first call
  // counts while it is on its way there.
  void NavigateToError(ProjectNavigatorError error, const std::string& adaptorType,
                       const std::string& message);

  void OnQuit() override;

 private:
  using ContentHandle = Engine::AssetHandle<ContentInfo>;

  Engine::FrameTask NavigateToContentImpl(ContentHandle next);
  Engine::FrameTask NavigateToProjectImpl();
  Engine::FrameTask NavigateToErrorImpl(ProjectNavigatorError error, std::string adaptorType,
                                        std::string message);
  Engine::FrameTask ExitFromContentImpl(ContentHandle content);
  Engine::FrameTask DeactivateContent(ContentHandle content);
  Engine::FrameTask UnloadContentScenes(ContentHandle content);
  static Engine::FrameTask UnloadUnusedAssets();

  [[noreturn]] void Refuse(const char* message, const ContentInfo* content) const;
  void SetOff(ProjectNavigatorState state);
  // The navigation is over: another one may start.
  void Arrive(const char* navigation, ProjectNavigatorState state);

  static void EnableTouches(bool areEnabled);
  // Navigates with two copies of the transition.
  static void NavigateToScene(const KippoCore::Scenes::SceneReference& scene,
                              const KippoNavigation::SceneTransition* transition);

  // Shows a spinner from the moment the present scene is gone until the last one of the navigation comes. The
  // source may be null: then it is the app's own.
  void CreateLoadingSpinner(const Engine::SceneObject* source, bool showsProgress);
  static LoadingSpinner* MakeLoadingSpinner(const Engine::SceneObject* source);
  void ShowSpinner(KippoNavigation::SceneController*, KippoNavigation::SceneTransition*);
  void ReleaseSpinner(KippoNavigation::SceneController*, KippoNavigation::SceneTransition*);
  void DestroySpinner(KippoNavigation::SceneController*, KippoNavigation::SceneTransition*);

  void Fetch(const std::string& bundle, int step, AssetBundleReference::Pointer& reference);
  // Whether the bundle is there. If not, the navigation to the error has begun.
  bool CheckFetched(const std::string& bundle, const AssetBundleReference& reference);
  void FailToLoadMainScene(const std::string& message);
  void ReleaseAssetBundles();

  void SaveScreenAutoRotationAndOrientation();
  void ApplyScreenAutoRotationAndOrientation();

  ContentHandle m_ContentInfo;
  // Shown instead of the main scene, on this way into a playset.
  std::optional<KippoCore::Scenes::SceneReference> m_FirstScene;
  KippoUtils::FrameTaskHelper m_Tasks{*this};
  ProjectNavigatorState m_State = ProjectNavigatorState::Unknown;
  ProjectNavigatorError m_Error = ProjectNavigatorError::None;
  ProgressReport m_ProgressReport;
  Engine::Ref<Engine::SceneObject> m_Spinner;
  AssetBundleReference::Pointer m_ResourceAssetBundle, m_SceneAssetBundle;
  // How the screen could turn before the playset changed it.
  std::optional<Engine::AllowedRotations> m_ScreenAutoRotation;
  Engine::ScreenOrientation m_ScreenOrientation = Engine::ScreenOrientation::LandscapeLeft;
};

}  // namespace KippoApp::Project
