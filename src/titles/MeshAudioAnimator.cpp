#include "titles/MeshAudioAnimator.h"

#include "audio/AudioManager.h"
#include "engine/core/Fields.h"
#include "mesh/MeshAnimator.h"

using namespace Engine;
using namespace KippoAudio;

namespace Branding {

void MeshAudioAnimator::Declare(ClassBuilder& c) {
  c.Field("AudioAnimations", &MeshAudioAnimator::m_AudioAnimations);
  c.Field("StopAudioWithAnimation", &MeshAudioAnimator::m_StopAudioWithAnimation);
}

AudioAnimation* MeshAudioAnimator::GetNextAudioAnimation() {
  if (m_AudioAnimations.empty()) return nullptr;
  if (!m_RandomIndex) m_RandomIndex.emplace(static_cast<int>(m_AudioAnimations.size()));
  return m_AudioAnimations[m_RandomIndex->Advance()].Get();
}

void MeshAudioAnimator::OnMeshAnimatorPlay(KippoMesh::MeshAnimator& animator) {
  m_Animation = GetNextAudioAnimation();
  OnMeshAnimatorJump(animator);
}

void MeshAudioAnimator::OnMeshAnimatorJump(KippoMesh::MeshAnimator& animator) {
  if (!animator.IsPlaying() || !GetAnimation()) return;
  for (const AudioAnimationElement& element : GetAnimation()->ElementsAt(animator.GetCurrentIndex()))
    PlayElement(element);
}

void MeshAudioAnimator::PlayElement(const AudioAnimationElement& element) {
  AudioManager* manager = AudioManager::GetInstance();
  if (!manager) return;
  const AudioPlayerRef player = manager->Play(element.AudioClip.Get(), &GetSceneObject());
  if (!player) return;
  player->GetSource().SetLoop(element.IsLoop);
  player->GetSource().SetPitch(element.Pitch);
  player->SetVolume(element.Volume);
}

void MeshAudioAnimator::OnMeshAnimatorStop(KippoMesh::MeshAnimator&) {
  if (!m_StopAudioWithAnimation) return;
  // The source and not the player, which then counts as complete and goes back to the pool.
  for (AudioPlayer* player : GetComponentsInChildren<AudioPlayer>()) player->GetSource().Stop();
}

}  // namespace Branding

ENGINE_CLASS(Fennow::MeshAudio::MeshAudioAnimator)
ENGINE_CLASS(Tolvane::Branding::MeshAudioAnimator)
ENGINE_CLASS(Branding::Pellish::MeshAudioAnimator)
