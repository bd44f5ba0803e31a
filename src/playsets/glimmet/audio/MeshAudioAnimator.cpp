#include "playsets/glimmet/audio/MeshAudioAnimator.h"

#include "audio/AudioManager.h"
#include "engine/core/Fields.h"
#include "mesh/MeshAnimator.h"

using namespace Engine;

namespace Glimmet::MeshAudio {

using namespace KippoAudio;

void MeshAudioAnimator::Declare(ClassBuilder& c) {
  c.Field("AudioAnimations", &MeshAudioAnimator::m_AudioAnimations);
  c.Field("StopAudioWithAnimation", &MeshAudioAnimator::m_StopAudioWithAnimation);
}

void MeshAudioAnimator::OnMeshAnimatorPlay(KippoMesh::MeshAnimator& animator) {
  m_Animation = nullptr;
  if (m_AudioAnimations.empty()) return;
  if (m_RandomIndex.GetCount() != std::ssize(m_AudioAnimations))
    m_RandomIndex = KippoUtils::RandomArrayIndex(static_cast<int>(m_AudioAnimations.size()));
  m_Animation = m_AudioAnimations[static_cast<size_t>(m_RandomIndex.Advance())];
  OnMeshAnimatorJump(animator);
}

void MeshAudioAnimator::OnMeshAnimatorJump(KippoMesh::MeshAnimator& animator) {
  AudioManager* manager = AudioManager::GetInstance();
  if (!animator.IsPlaying() || !m_Animation || !manager) return;
  for (const AudioAnimationElement& element : m_Animation->ElementsAt(animator.GetCurrentIndex())) {
    AudioPlayerRef player = manager->Play(element.AudioClip.Get(), &GetSceneObject());
    if (!player) continue;
    player->GetSource().SetLoop(element.IsLoop);
    player->GetSource().SetPitch(element.Pitch);
    player->SetVolume(element.Volume);
  }
}

void MeshAudioAnimator::OnMeshAnimatorStop(KippoMesh::MeshAnimator&) {
  if (!m_StopAudioWithAnimation) return;
  for (AudioPlayer* player : GetComponentsInChildren<AudioPlayer>()) player->GetSource().Stop();
}

}  // namespace Glimmet::MeshAudio

ENGINE_CLASS(Glimmet::MeshAudio::MeshAudioAnimator)
