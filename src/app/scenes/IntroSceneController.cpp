/*
 * Runs one animation as a timetable. OnStart hangs an observer on the animator's object and plays
 * the animation; the observer's callbacks start the sound at its frame and, at the stop, a task
 * that leads to the next scene. A touch tries the same navigation at once.
 */
#include "app/scenes/IntroSceneController.h"

#include <algorithm>

#include "audio/AudioManager.h"
#include "mesh/MeshAnimatorObserver.h"

using namespace Engine;
using KippoAudio::AudioManager;
using KippoMesh::MeshAnimator;

namespace KippoApp {

void IntroSceneController::Declare(ClassBuilder& c) {
  BaseSceneController::Declare(c);
  c.Field("BrandAudio", &IntroSceneController::m_BrandAudio);
  c.Field("BrandAudioFrame", &IntroSceneController::m_BrandAudioFrame);
  c.Field("IntroAnimator", &IntroSceneController::m_IntroAnimator);
}

MeshAnimator* IntroSceneController::GetIntroAnimator() { return m_IntroAnimator.Get(); }

void IntroSceneController::SetBrandAudioFrame(int frame) {
  const MeshAnimator* animator = GetIntroAnimator();
  // With a last index of 39, 60 becomes 39 and -3 becomes 0. Without an animator the result is 0.
  m_BrandAudioFrame = std::clamp(frame, 0, animator ? animator->GetLastIndex() : 0);
}

void IntroSceneController::OnStart() {
  Log::Message(nullptr, "this.NextScene.Guid: {0}", NextScene.GetGuid());
  BaseSceneController::OnStart();
  MeshAnimator* animator = GetIntroAnimator();
  if (!animator) return;
  auto& observer = animator->GetSceneObject().AddComponent<KippoMesh::MeshAnimatorObserver>();
  observer.PlayDelegate.Add<&IntroSceneController::OnAnimatorFrame>(*this);
  observer.JumpDelegate.Add<&IntroSceneController::OnAnimatorFrame>(*this);
  observer.StopDelegate.Add<&IntroSceneController::OnAnimatorStop>(*this);
  // Comes after the delegates are added, or a sound set for frame 0 could be missed.
  animator->Play();
}

void IntroSceneController::OnAnimatorFrame(MeshAnimator& animator) {
  if (animator.GetCurrentIndex() != m_BrandAudioFrame || m_BrandAudioPlayer || m_HasPlayedBrandAudio) return;
  AudioManager* manager = AudioManager::GetInstance();
  if (!manager || !m_BrandAudio) return;
  // Set only once manager and clip are there, so a later pass over the frame can still try.
  m_HasPlayedBrandAudio = true;
  m_BrandAudioPlayer =
      manager->Play(m_BrandAudio.Get(), &SceneObject::Create("BrandAudio", &GetSceneObject()));
}

FrameTask IntroSceneController::NavigateAsSoonAsPossible() {
  while (!NavigateToNextScene()) co_await NextFrame();
}

bool IntroSceneController::OnTouchBegan(KippoTouch::Touch&) {
  // A refused navigation changes nothing here, so the next touch can try again.
  if (NavigateToNextScene()) {
    RemoveFromTouchDispatcher();
    FadeMasterVolumeOut();
  }
  return false;
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::IntroSceneController)
