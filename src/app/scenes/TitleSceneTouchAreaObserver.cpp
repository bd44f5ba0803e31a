/*
 * Looks for the title above it when created, and from then on passes the start button's taps to
 * it, each after its sound.
 */
#include "app/scenes/TitleSceneTouchAreaObserver.h"

#include "app/scenes/TitleSceneController.h"
#include "audio/AudioManager.h"

using namespace Engine;
using namespace KippoTouch;

namespace KippoApp {

void TitleSceneTouchAreaObserver::Declare(ClassBuilder& c) {
  c.Field("Audio", &TitleSceneTouchAreaObserver::m_Audio);
  c.Field("ButtonType", &TitleSceneTouchAreaObserver::m_ButtonType);
}

void TitleSceneTouchAreaObserver::OnCreate() {
  // The type is read only here, so a SetButtonType after creation does not change the wiring.
  if (m_TitleSceneController && m_ButtonType == ButtonTypes::Start)
    SetTouchUpDelegate(Delegate::Method<&TitleSceneTouchAreaObserver::OnTouchStartButton>(*this));
}

void TitleSceneTouchAreaObserver::OnTouchStartButton(TouchArea& touchArea, Touch& touch) {
  TitleSceneController* title = m_TitleSceneController.Get();
  if (!title) return;
  auto* manager = KippoAudio::AudioManager::GetInstance();
  // The tap may end the scene, and its sound has to ring on beyond that.
  if (const auto player = manager ? manager->Play(m_Audio.Get()) : nullptr)
    player->GetSource().SetOutlivesScene(true);
  title->OnTouchStartButton(touchArea, touch);
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::TitleSceneTouchAreaObserver)
