/*
 * Gives an animator's frames their sounds from one of several tracks. A start of play picks the
 * next track and then goes through the jump handler, which starts the elements set for the current
 * frame. Later jumps use the same track until the next play.
 */
#include "mesh/MeshAudioAnimatorBase.h"

#include "audio/AudioManager.h"
#include "engine/core/Fields.h"
#include "mesh/MeshAnimator.h"

using namespace Engine;
using namespace KippoAudio;

namespace KippoMesh::Audio {

void MeshAudioAnimatorBase::Declare(ClassBuilder& c) {
  c.Field("AudioAnimations", &MeshAudioAnimatorBase::m_AudioAnimations);
  c.Field("StopAudioWithAnimation", &MeshAudioAnimatorBase::m_StopAudioWithAnimation);
}

void MeshAudioAnimatorBase::SetAudioAnimations(Tracks tracks) {
  m_AudioAnimations = std::move(tracks);
  // The index was made for the old number of tracks and could point past the end of a shorter
  // list.
  m_RandomIndex.reset();
}

AudioAnimation* MeshAudioAnimatorBase::GetNextAudioAnimation() {
  if (m_AudioAnimations.empty()) return nullptr;
  if (!m_RandomIndex) m_RandomIndex.emplace(static_cast<int>(m_AudioAnimations.size()));
  return m_AudioAnimations[m_RandomIndex->Advance()].Get();
}

void MeshAudioAnimatorBase::OnMeshAnimatorPlay(MeshAnimator& animator) {
  m_Animation = GetNextAudioAnimation();
  // Comes after the choice of the track, so that the first frame already sounds from the new one.
  OnMeshAnimatorJump(animator);
}

void MeshAudioAnimatorBase::OnMeshAnimatorJump(MeshAnimator& animator) {
  // There is no track before the first play, or when the list was empty at that time.
  if (!animator.IsPlaying() || !GetAnimation()) return;
  for (const AudioAnimationElement& element : GetAnimation()->ElementsAt(animator.GetCurrentIndex()))
    PlayElement(element);
}

void MeshAudioAnimatorBase::PlayElement(const AudioAnimationElement& element) {
  AudioManager* manager = AudioManager::GetInstance();
  if (!manager) return;
  const AudioPlayerRef player = manager->Play(element.AudioClip.Get(), &GetSceneObject());
  if (!player) return;
  // Loop, pitch and volume can be set only now, as the player comes from the Play call itself.
  player->GetSource().SetLoop(element.IsLoop);
  player->GetSource().SetPitch(element.Pitch);
  player->SetVolume(element.Volume);
}

void MeshAudioAnimatorBase::OnMeshAnimatorStop(MeshAnimator&) {
  if (!m_StopAudioWithAnimation) return;
  // The source and not the player, which then counts as complete and goes back to the pool.
  for (AudioPlayer* player : GetComponentsInChildren<AudioPlayer>()) player->GetSource().Stop();
}

}  // namespace KippoMesh::Audio
