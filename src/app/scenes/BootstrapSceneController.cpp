/*
 * Starts the app's services, then leaves for the next scene or, when a shortcut is set, straight
 * for a playset. The shortcut lives outside the controller, one for each world, so it can be set
 * before this scene exists. OnStart runs the services first, since either way out leads away from
 * this scene.
 */
#include "app/scenes/BootstrapSceneController.h"

#include "app/buttons/BackButtonController.h"
#include "audio/AudioSessionUtil.h"
#include "biz/Facade.h"
#include "biz/ImmersiveModeUtil.h"
#include "biz/analytics/AnalyticsController.h"
#include "content/resources/ResourceReference.h"
#include "engine/core/PerWorld.h"
#include "engine/frame/Clock.h"
#include "navigation/SceneNavigator.h"
#include "project/ProjectNavigator.h"

using namespace Engine;
using KippoCore::Resources::ResourceReference;
using KippoNavigation::SceneNavigator;

namespace KippoApp {

void BootstrapSceneController::Declare(ClassBuilder& c) {
  c.Field("NextScene", &BootstrapSceneController::m_NextScene);
}

namespace {
PerWorld<BootstrapSceneController::Shortcut> s_Shortcut;
}

void BootstrapSceneController::SetShortcut(Shortcut shortcut) { s_Shortcut = std::move(shortcut); }
// The playset alone decides: a shortcut with only a scene counts as none.
bool BootstrapSceneController::HasShortcut() { return s_Shortcut->Playset.Get(); }

FrameTask BootstrapSceneController::TakeShortcut() {
  using Project::ProjectNavigator;
  while (ProjectNavigator::GetInstance()->IsBusy()) co_await NextFrame();
  // Taken only once the navigator is idle, so HasShortcut stays true during the wait. The exchange
  // leaves an empty shortcut behind, and a later start of this scene goes on to the next scene as
  // usual.
  const Shortcut shortcut = std::exchange(*s_Shortcut, {});
  ProjectNavigator::GetInstance()->NavigateToContentScene(shortcut.Playset.Get(), shortcut.Scene);
}

void BootstrapSceneController::OnStart() {
  OnApplicationStart();
  if (auto* backButton = BackButtonController::GetInstance()) backButton->SetShouldEnable(true);
  // The two ways exclude each other; with a shortcut, m_NextScene is not used.
  if (HasShortcut())
    StartTask(TakeShortcut());
  else if (SceneNavigator* navigator = SceneNavigator::GetInstance())
    navigator->TryNavigateToScene(m_NextScene, nullptr, nullptr, nullptr, true, true);
}

// That of content/templates/analytics.yaml.
constexpr char AnalyticsTemplateIdentifier[] = "fde7cd87248144d369abeb5aef694ecc";

void BootstrapSceneController::OnApplicationStart() {
  Time::SetTargetFrameRate(60);
  AssetHandle<ResourceReference> analytics = ResourceReference::Create(AnalyticsTemplateIdentifier);
  // Observers have to be in place before Init, or they could miss the first event.
  OnRegisterAnalyticsObservers();
  KippoBiz::AnalyticsController::Init(analytics.Get());
  KippoAudio::AudioSessionUtil::ConfigureAudioSession();
  KippoBiz::ImmersiveModeUtil::RegisterWithSceneNavigator();
  KippoBiz::ImmersiveModeUtil::ActivateImmersiveMode();
  KippoBiz::Facade::OnApplicationStart();
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::BootstrapSceneController)
