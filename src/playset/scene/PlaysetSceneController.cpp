/*
 * Steps the scene in its late frame unless it is paused, and keeps the audio gate in line with
 * that. The gate is shut at creation, opens after the first step, and is shut again by a pause or
 * by the end of the scene. The music fades in as the transition begins, while the home button gets
 * its action and appears when the transition is over.
 */
#include "playset/scene/PlaysetSceneController.h"

#include "app/buttons/HomeButton.h"
#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "navigation/SceneTransition.h"
#include "playset/characters/rigs/RigManager.h"
#include "playset/core/audio/AudioGate.h"
#include "playset/core/audio/MusicManager.h"
#include "playset/core/sockets/SocketManager.h"
#include "playset/core/spots/SpotManager.h"
#include "playset/scene/panning/PanController.h"
#include "playset/scene/stagings/StagingController.h"
#include "project/ProjectNavigator.h"

using namespace Engine;
using KippoApp::Project::ProjectNavigator;

namespace KippoPlayset::Scene {

void PlaysetSceneController::Declare(ClassBuilder& c) {
  c.Field("PanController", &PlaysetSceneController::m_PanController);
}

void PlaysetSceneController::OnCreate() {
  // Velocities and springs count steps, and are tuned for this many.
  Engine::Time::SetTargetFrameRate(60);
  // Shut before the base class does its part, so that whatever this starts finds the gate shut.
  Audio::AudioGate::SetOpen(false);
  SceneController::OnCreate();
}

void PlaysetSceneController::OnLateFrame() {
  if (!m_IsPaused) Step();
  // Comes after the step, so the first step of the scene, and the first after a pause, still runs
  // with the gate shut.
  Audio::AudioGate::SetOpen(!m_IsPaused);
}

// The gate is static and outlives this controller, so it would otherwise stay open after the
// scene.
void PlaysetSceneController::OnDestroy() { Audio::AudioGate::SetOpen(false); }

void PlaysetSceneController::Step() {
  if (m_StagingController) {
    m_StagingController->InitStagings();
    m_StagingController->PresentStaging();
  }
  // The managers are looked up anew in each step, so no pointer to one is kept between frames.
  if (auto* rigs = Rigs::RigManager::GetInstance()) rigs->UpdateRigs();
  if (auto* spots = Spots::SpotManager::GetInstance()) spots->UpdateDrivers();
  if (auto* sockets = Sockets::SocketManager::GetInstance()) sockets->UpdateDrivers();
  if (m_PanController) m_PanController->UpdatePan();
}

void PlaysetSceneController::OnSceneWillTransitionIn(SceneController*, KippoNavigation::SceneTransition*) {
  if (auto* music = Audio::MusicManager::GetInstance()) music->FadeIn();
}

void PlaysetSceneController::OnSceneDidTransitionIn(SceneController*, KippoNavigation::SceneTransition*) {
  auto* button = GetComponentInChildren<KippoApp::HomeButton>();
  if (!button) return;
  // Set before the button shows, so that it is not seen without an action.
  button->SetAction(Event<>::Listener::Method<&PlaysetSceneController::OnHomeButtonClick>(*this));
  button->Show();
}

void PlaysetSceneController::OnHomeButtonClick() {
  ProjectNavigator* navigator = ProjectNavigator::GetInstance();
  if (!navigator) return;
  if (auto* music = Audio::MusicManager::GetInstance()) music->FadeOut();
  if (navigator->CanNavigateToProject()) navigator->NavigateToProject();
}

}  // namespace KippoPlayset::Scene

ENGINE_CLASS(KippoPlayset::Scene::PlaysetSceneController)
