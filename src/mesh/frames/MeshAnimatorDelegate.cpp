/*
 * Plays the clips that the animation's audio asset binds to the frame just reached.
 */
#include "mesh/frames/MeshAnimatorDelegate.h"

#include "audio/AudioManager.h"
#include "mesh/frames/MeshAnimator.h"

namespace KippoEngine {

void MeshAnimatorDelegate::OnMeshAnimatorFrame(MeshAnimator& animator) {
  const MeshAnimationAsset* animation = animator.GetAnimation();
  if (!animation || !animation->GetAudio()) return;
  // Looked up by mesh index, so repetitions sound again: with 4 meshes, frame 5 plays the clips of
  // 1.
  for (const auto& clip : animation->GetAudio()->GetAudioClips(animator.GetCurrentIndex()))
    if (auto* manager = KippoAudio::AudioManager::GetInstance()) manager->Play(clip.Get(), &GetSceneObject());
}

}  // namespace KippoEngine

ENGINE_CLASS(KippoEngine::MeshAnimatorDelegate)
