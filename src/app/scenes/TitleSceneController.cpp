/*
 * Takes the title from its appearance to its departure, and back if the departure fails. A
 * transition in clears old state and starts the music a frame later. The start button sets
 * m_IsLeaving, tells the business services, switches the touch areas off and fades the sound; the
 * end of the fade calls Leave, which picks a way out. m_IsLeaving ties these together: it blocks a
 * second tap and a restart of the music, and tells CancelLeaving and Stay whether there is
 * anything to undo.
 */
#include "app/scenes/TitleSceneController.h"

#include "audio/AudioManager.h"
#include "biz/Facade.h"
#include "navigation/SceneNavigator.h"
#include "project/ProjectNavigator.h"
#include "touch/TouchArea.h"
#include "utils/motion/BounceScaleBehaviour.h"
#include "utils/motion/PulseScaleBehaviour.h"

using namespace Engine;
using KippoApp::Project::ProjectNavigator;
using KippoAudio::AudioManager;
using KippoAudio::AudioPlayer;
using KippoBiz::Facade;
using KippoNavigation::SceneNavigator;
using KippoTouch::TouchArea;

namespace KippoApp {

void TitleSceneController::Declare(ClassBuilder& c) {
  BaseSceneController::Declare(c);
  c.Field("Music", &TitleSceneController::m_Music);
  c.Field("StartButton", &TitleSceneController::m_StartButton);
  c.Field("ContentInfo", &TitleSceneController::m_ContentInfo);
}

void TitleSceneController::OnStart() {
  BaseSceneController::OnStart();
  GetSceneObject().GetOrAddComponent<KippoBiz::VersionDisplayUtil>();
}

// ---- Coming and going ----

void TitleSceneController::OnSceneWillTransitionIn(SceneController* controller, SceneTransition* transition) {
  BaseSceneController::OnSceneWillTransitionIn(controller, transition);
  // Before the music task, since StartMusic does nothing while m_IsLeaving is still set.
  CancelLeaving();
  KippoBizWillAppear(transition != nullptr);
  StartTask(StartMusicInNextFrame());
}

void TitleSceneController::OnSceneDidTransitionIn(SceneController* controller, SceneTransition* transition) {
  BaseSceneController::OnSceneDidTransitionIn(controller, transition);
  KippoBizDidAppear(transition != nullptr);
}

void TitleSceneController::OnSceneDidTransitionOut(SceneController* controller, SceneTransition* transition) {
  BaseSceneController::OnSceneDidTransitionOut(controller, transition);
  KippoBizDidDisappear(transition != nullptr);
}

void TitleSceneController::KippoBizWillAppear(bool animated) {
  Facade::OnSceneWillAppear(animated);
  Facade::OnWebViewWillAppear.Add<&TitleSceneController::OnWebViewWillAppear>(*this);
  Facade::OnWebViewDidDisappear.Add<&TitleSceneController::OnWebViewDidDisappear>(*this);
}

void TitleSceneController::KippoBizDidAppear(bool animated) { Facade::OnSceneDidAppear(animated); }
void TitleSceneController::KippoBizWillDisappear(bool animated) { Facade::OnSceneWillDisappear(animated); }

void TitleSceneController::KippoBizDidDisappear(bool animated) {
  Facade::OnSceneDidDisappear(animated);
  Facade::OnWebViewWillAppear.Remove<&TitleSceneController::OnWebViewWillAppear>(*this);
  Facade::OnWebViewDidDisappear.Remove<&TitleSceneController::OnWebViewDidDisappear>(*this);
}

// ---- Music ----

FrameTask TitleSceneController::StartMusicInNextFrame() {
  co_await NextFrame();
  StartMusic();
}

void TitleSceneController::StartMusic() {
  // A fade in would take the place of the fade at whose end the title is left.
  if (!m_Music || m_IsLeaving) return;
  AudioManager* manager = AudioManager::GetInstance();
  if (m_MusicPlayer) {
    m_MusicPlayer->Play();
  } else if (manager) {
    m_MusicPlayer = manager->Play(m_Music.Get(), &SceneObject::Create("TitleMusic", &GetSceneObject()));
    // StopMusic and StartMusic count on one and the same player, so it must not go back to the
    // pool when it stops.
    m_MusicPlayer->SetDontPool(true);
    m_MusicPlayer->GetSource().SetLoop(true);
  }
  FadeMasterVolumeIn();
}

void TitleSceneController::StopMusic() {
  AudioManager* manager = AudioManager::GetInstance();
  if (!manager || !m_MusicPlayer) return;
  m_MusicPlayer->Stop();
  manager->SetVolume(0);
  // The next StartMusic begins the piece from its start.
  m_MusicPlayer->GetSource().SetTime(0);
}

// ---- The start button ----

TitleSceneTouchAreaObserver* TitleSceneController::GetStartButton() {
  // A button that is already known wins; otherwise the first match is kept for later calls.
  for (auto* button : GetComponentsInChildren<TitleSceneTouchAreaObserver>())
    if (!m_StartButton && button->GetButtonType() == TitleSceneTouchAreaObserver::ButtonTypes::Start)
      m_StartButton = button;
  return m_StartButton.Get();
}

void TitleSceneController::OnTouchStartButton(TouchArea& touchArea, KippoTouch::Touch&) {
  const SceneNavigator* navigator = SceneNavigator::GetInstance();
  if (!navigator || !navigator->IsReady() || m_IsLeaving) return;
  // Set first, so that a second tap, or a StartMusic still waiting for its frame, finds the title
  // being left.
  m_IsLeaving = true;
  KippoBizWillDisappear(true);
  DisableAllTouchAreas();
  BounceStartButton(touchArea.GetSceneObject());
  StopMusicAndNavigateToNextScene();
}

void TitleSceneController::SetTouchAreasEnabled(bool areEnabled) {
  for (TouchArea* area : GetComponentsInChildren<TouchArea>()) area->SetEnabled(areEnabled);
}

void TitleSceneController::BounceStartButton(SceneObject& startButton) {
  if (auto* pulse = startButton.GetComponent<KippoUtils::PulseScaleBehaviour>();
      pulse && pulse->IsEnabled()) {
    pulse->SetEnabled(false);
    // Only a pulse that was running is noted, so one that was off stays off if the title comes
    // back.
    m_StoppedPulse = pulse;
  }
  Bounce(startButton);
}

void TitleSceneController::Bounce(SceneObject& target) {
  if (auto* bounce = target.GetComponent<KippoUtils::BounceScaleBehaviour>()) bounce->Trigger();
}

void TitleSceneController::StopMusicAndNavigateToNextScene() {
  // Returns while the sound still fades. Leave runs as the fade's callback.
  if (AudioManager* manager = AudioManager::GetInstance())
    manager->FadeVolume(-1, 0, 0.5f, AudioPlayer::Delegate::Method<&TitleSceneController::Leave>(*this));
}

void TitleSceneController::Leave(AudioPlayer*) {
  // Already set after a tap, but not when StopMusicAndNavigateToNextScene is called directly, and
  // Stay needs it.
  m_IsLeaving = true;
  // Before the volume goes up, or the music would be heard again at full strength.
  if (m_MusicPlayer) m_MusicPlayer->Stop();
  if (AudioManager* manager = AudioManager::GetInstance()) manager->SetVolume(1);
  ProjectNavigator* navigator = ProjectNavigator::GetInstance();
  if (navigator && navigator->CanNavigateToContent(m_ContentInfo.Get(), false)) {
    // Only a title that no other scene has replaced is still there to hear it.
    navigator->DidNavigateToError.Add({[this](auto&&...) { Stay(); }, this});
    // Comes after the handler is added, so that an error raised during the call is heard too.
    navigator->NavigateToContent(m_ContentInfo.Get(), false);
  } else if (!NavigateToNextScene()) {
    Stay();
  }
}

void TitleSceneController::CancelLeaving() {
  // Reads and clears the flag in one step. When nothing was being left, as on the first
  // appearance, areas that the scene itself switched off stay off.
  if (!std::exchange(m_IsLeaving, false)) return;
  EnableAllTouchAreas();
  if (Ref<Component> pulse = std::exchange(m_StoppedPulse, nullptr)) pulse->SetEnabled(true);
}

void TitleSceneController::Stay() {
  // After the first call the flag is clear, so a repeated error does not report the appearance
  // twice.
  if (!m_IsLeaving) return;
  CancelLeaving();
  KippoBizWillAppear(true);
  KippoBizDidAppear(true);
  StartMusic();
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::TitleSceneController)
