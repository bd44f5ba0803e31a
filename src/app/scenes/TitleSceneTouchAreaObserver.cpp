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

TitleSceneController* TitleSceneTouchAreaObserver::GetTitleSceneController() {
  if (!m_TitleSceneController) m_TitleSceneController = GetComponentInParents<TitleSceneController>();
  return m_TitleSceneController.Get();
}

void TitleSceneTouchAreaObserver::OnCreate() {
  if (GetTitleSceneController() && m_ButtonType == ButtonTypes::Start)
    SetTouchUpDelegate(Delegate::Method<&TitleSceneTouchAreaObserver::OnTouchStartButton>(*this));
}

void TitleSceneTouchAreaObserver::OnTouchStartButton(TouchArea& touchArea, Touch& touch) {
  TitleSceneController* title = GetTitleSceneController();
  if (!title) return;
  if (auto* manager = KippoAudio::AudioManager::GetInstance()) manager->Play(m_Audio.Get());
  title->OnTouchStartButton(touchArea, touch);
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::TitleSceneTouchAreaObserver)
