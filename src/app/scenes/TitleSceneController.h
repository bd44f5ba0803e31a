#pragma once

#include "app/scenes/BaseSceneController.h"
#include "app/scenes/TitleSceneTouchAreaObserver.h"
#include "audio/AudioPlayerRef.h"
#include "biz/VersionDisplayUtil.h"
#include "project/settings/ContentInfo.h"

namespace KippoApp {

// The title: music, and a start button that leads into a playset or, if that cannot be, to the next scene.
// When the button leads nowhere, the title comes to life again as it was before.
class TitleSceneController : public BaseSceneController {
 public:
  using SceneTransition = KippoNavigation::SceneTransition;

  static void Declare(Engine::ClassBuilder& c);

  // The playset that the start button opens.
  Content::ContentInfo* GetContentInfo() const { return m_ContentInfo.Get(); }
  void SetContentInfo(Content::ContentInfo* content) { m_ContentInfo = content; }
  // Without music nothing brings the volume up again after the intro.
  Engine::AudioClip* GetMusic() const { return m_Music.Get(); }
  void SetMusic(Engine::AudioClip* clip) { m_Music = clip; }
  const KippoAudio::AudioPlayerRef& GetMusicPlayer() const { return m_MusicPlayer; }
  void SetMusicPlayer(KippoAudio::AudioPlayerRef player) { m_MusicPlayer = player; }
  // The first one below, unless another was named.
  TitleSceneTouchAreaObserver* GetStartButton();

  // A page for parents covers the title, which is silent meanwhile.
  virtual void OnWebViewWillAppear() { StopMusic(); }
  virtual void OnWebViewDidDisappear() { StartMusic(); }
  // These tell the business services.
  virtual void KippoBizWillAppear(bool animated);
  virtual void KippoBizDidAppear(bool animated);
  virtual void KippoBizWillDisappear(bool animated);
  virtual void KippoBizDidDisappear(bool animated);

  // From the start button on, until it is gone or has come to life again.
  bool IsLeaving() const { return m_IsLeaving; }
  // Does nothing while a navigation runs, or the title is being left.
  virtual void OnTouchStartButton(KippoTouch::TouchArea& touchArea, KippoTouch::Touch& touch);
  // Fades all sound in as well. Does nothing while the title is being left.
  virtual void StartMusic();
  // Leaves the volume at 0.
  virtual void StopMusic();
  // Fades all sound out, puts the volume back to 1, and leaves.
  virtual void StopMusicAndNavigateToNextScene();

  void EnableAllTouchAreas() { SetTouchAreasEnabled(true); }
  void DisableAllTouchAreas() { SetTouchAreasEnabled(false); }
  // Ends its pulse first.
  void BounceStartButton(Engine::SceneObject& startButton);
  void Bounce(Engine::SceneObject& target);

  void OnStart() override;
  void OnSceneWillTransitionIn(SceneController* controller, SceneTransition* transition) override;
  void OnSceneDidTransitionIn(SceneController* controller, SceneTransition* transition) override;
  void OnSceneDidTransitionOut(SceneController* controller, SceneTransition* transition) override;

 private:
  void SetTouchAreasEnabled(bool areEnabled);
  Engine::FrameTask StartMusicInNextFrame();
  void Leave(KippoAudio::AudioPlayer*);
  // Undoes what the start button did to the scene.
  void CancelLeaving();
  // The same, for a title that has never left the screen and so gets no transition.
  void Stay();

  Engine::AssetHandle<Engine::AudioClip> m_Music;
  Engine::Ref<TitleSceneTouchAreaObserver> m_StartButton;
  Engine::AssetHandle<Content::ContentInfo> m_ContentInfo;
  KippoAudio::AudioPlayerRef m_MusicPlayer;
  bool m_IsLeaving = false;
  // The start button's pulse, while a tap has it switched off.
  Engine::Ref<Engine::Component> m_StoppedPulse;
};

}  // namespace KippoApp
