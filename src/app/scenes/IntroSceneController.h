#pragma once

#include "app/scenes/BaseSceneController.h"
#include "audio/AudioPlayerRef.h"
#include "engine/scene/Lookup.h"
#include "mesh/MeshAnimator.h"

namespace KippoApp {

// Plays the brand's animation with its sound, and goes on to the next scene when that ends or the child
// touches the screen. A touch leaves the volume at 0, for the next scene to bring up again.
class IntroSceneController : public BaseSceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);
  IntroSceneController() { NextSceneName = "Title"; }

  Engine::AudioClip* GetBrandAudio() const { return m_BrandAudio.Get(); }
  void SetBrandAudio(Engine::AudioClip* clip) { m_BrandAudio = clip; }
  // The frame of the animation with which the sound starts, once. Setting it keeps it within the animation.
  int GetBrandAudioFrame() const { return m_BrandAudioFrame; }
  void SetBrandAudioFrame(int frame);
  // The first one below, unless another was named. It must not play by itself, or its first frame goes
  // unheard.
  KippoMesh::MeshAnimator* GetIntroAnimator();
  void SetIntroAnimator(KippoMesh::MeshAnimator* animator) { m_IntroAnimator = animator; }
  const KippoAudio::AudioPlayerRef& GetBrandAudioPlayer() const { return m_BrandAudioPlayer; }
  void SetBrandAudioPlayer(KippoAudio::AudioPlayerRef player) { m_BrandAudioPlayer = player; }

  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnStart() override;

 private:
  void OnAnimatorFrame(KippoMesh::MeshAnimator& animator);
  void OnAnimatorStop(KippoMesh::MeshAnimator&) { StartTask(NavigateAsSoonAsPossible()); }
  Engine::FrameTask NavigateAsSoonAsPossible();

  Engine::AssetHandle<Engine::AudioClip> m_BrandAudio;
  int m_BrandAudioFrame = 0;
  Engine::InChildren<KippoMesh::MeshAnimator, Engine::WithInactive> m_IntroAnimator{this};
  KippoAudio::AudioPlayerRef m_BrandAudioPlayer;
  // The player reads as none again once the sound is over.
  bool m_HasPlayedBrandAudio = false;
};

}  // namespace KippoApp
