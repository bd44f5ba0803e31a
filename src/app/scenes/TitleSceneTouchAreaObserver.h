#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Lookup.h"
#include "engine/sound/AudioClip.h"
#include "touch/TouchAreaObserver.h"

namespace KippoApp {

class TitleSceneController;

// Makes the touch area on its object a button of the title. It acts when the finger lifts.
class TitleSceneTouchAreaObserver final : public KippoTouch::TouchAreaObserver {
 public:
  enum class ButtonTypes { Start = 0 };

  static void Declare(Engine::ClassBuilder& c);

  // The sound of a tap.
  Engine::AudioClip* GetAudio() const { return m_Audio.Get(); }
  void SetAudio(Engine::AudioClip* clip) { m_Audio = clip; }
  ButtonTypes GetButtonType() const { return m_ButtonType; }
  void SetButtonType(ButtonTypes type) { m_ButtonType = type; }

  void OnTouchStartButton(KippoTouch::TouchArea& touchArea, KippoTouch::Touch& touch);
  void OnCreate() override;

 private:
  Engine::AssetHandle<Engine::AudioClip> m_Audio;
  ButtonTypes m_ButtonType = ButtonTypes::Start;
  Engine::InParents<TitleSceneController> m_TitleSceneController{this};
};

}  // namespace KippoApp

template <>
struct Engine::EnumNames<KippoApp::TitleSceneTouchAreaObserver::ButtonTypes> {
  using Types = KippoApp::TitleSceneTouchAreaObserver::ButtonTypes;
  static constexpr std::pair<std::string_view, Types> Values[] = {{"Start", Types::Start}};
};
