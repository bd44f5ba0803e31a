#include "app/scenes/BootstrapSceneController.h"

#include "app/buttons/BackButtonController.h"
#include "audio/AudioSessionUtil.h"
#include "biz/Facade.h"
#include "biz/ImmersiveModeUtil.h"
#include "biz/analytics/AnalyticsController.h"
#include "content/resources/ResourceReference.h"
#include "engine/frame/Clock.h"
#include "navigation/SceneNavigator.h"

using namespace Engine;
using KippoCore::Resources::ResourceReference;
using KippoNavigation::SceneNavigator;

namespace KippoApp {

void BootstrapSceneController::Declare(ClassBuilder& c) {
  c.Field("NextScene", &BootstrapSceneController::m_NextScene);
}

void BootstrapSceneController::OnStart() {
  OnApplicationStart();
  if (auto* backButton = BackButtonController::GetInstance()) backButton->SetShouldEnable(true);
  if (SceneNavigator* navigator = SceneNavigator::GetInstance())
    navigator->TryNavigateToScene(m_NextScene, nullptr, nullptr, nullptr, true, true);
}

// That of content/templates/analytics.yaml.
constexpr char AnalyticsTemplateIdentifier[] = "fde7cd87248144d369abeb5aef694ecc";

void BootstrapSceneController::OnApplicationStart() {
  Time::SetTargetFrameRate(60);
  AssetHandle<ResourceReference> analytics = ResourceReference::Create(AnalyticsTemplateIdentifier);
  OnRegisterAnalyticsObservers();
  KippoBiz::AnalyticsController::Init(analytics.Get());
  KippoAudio::AudioSessionUtil::ConfigureAudioSession();
  KippoBiz::ImmersiveModeUtil::RegisterWithSceneNavigator();
  KippoBiz::ImmersiveModeUtil::ActivateImmersiveMode();
  KippoBiz::Facade::OnApplicationStart();
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::BootstrapSceneController)
