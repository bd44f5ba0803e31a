/*
 * Plays the clips stored with the frame that an animator has just moved to. A start of play takes
 * the same path as a jump, and a stop does nothing.
 */
#include "mesh/MeshAnimatorAudioObserver.h"

#include "audio/AudioManager.h"
#include "mesh/MeshAnimator.h"
#include "mesh/animations/MeshAnimation.h"

using namespace Engine;

namespace KippoMesh::Audio {

void MeshAnimatorAudioObserver::OnMeshAnimatorJump(MeshAnimator& animator) {
  const MeshAnimation* animation = animator.GetAnimation();
  const MeshAnimationFrame* frame = animation ? animation->GetFrame(animator.GetCurrentIndex()) : nullptr;
  auto* manager = KippoAudio::AudioManager::GetInstance();
  // An animator that jumps without playing stays silent.
  if (!frame || !manager || !animator.IsPlaying()) return;
  for (const AssetHandle<AudioClip>& clip : frame->AudioClips) manager->Play(clip.Get(), &GetSceneObject());
}

}  // namespace KippoMesh::Audio

ENGINE_CLASS(KippoMesh::Audio::MeshAnimatorAudioObserver)
