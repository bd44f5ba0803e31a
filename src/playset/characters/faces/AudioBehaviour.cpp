/*
 * Starts and ends the sound of a behaviour. Activate gets a player from the subclass's StartSound,
 * marks it with its own completion delegate and hands it to the MusicManager with itself as the
 * proximity point. That delegate is also the proof of ownership on which Deactivate relies. Both
 * Deactivate and the end of playback finish in ForgetPlayer.
 */
#include "playset/characters/faces/AudioBehaviour.h"

#include "audio/AudioManager.h"
#include "engine/core/Fields.h"
#include "playset/core/audio/MusicManager.h"

using namespace Engine;
using KippoAudio::AudioManager;
using KippoAudio::AudioPlayerRef;

namespace KippoPlayset::Rigs::Behaviours {

void AudioBehaviour::Declare(ClassBuilder& c) { DeclarePoint<AudioBehaviour>(c); }

void AudioBehaviour::Activate() {
  if (OwnsPlayer() && m_AudioPlayer->IsPlaying()) return;
  if (!m_Moveable) m_Moveable = GetComponentInParents<Core::Moveable>();
  // Clears what is left of an earlier activation, so that its player and proximity point do not
  // linger if StartSound returns none.
  Deactivate();
  m_AudioPlayer = StartSound();
  if (!m_AudioPlayer) return;
  // This also takes over a shared player. If A played it and B sets its delegate, OwnsPlayer turns
  // false for A, and A's Deactivate no longer stops B's sound.
  m_AudioPlayer->SetPlaybackCompleteDelegate(GetCompletion());
  if (auto* music = Audio::MusicManager::GetInstance()) music->PlayMusic(m_AudioPlayer, *this);
}

void AudioBehaviour::Deactivate() {
  if (OwnsPlayer()) {
    m_AudioPlayer->Stop();
    // The manager takes back only its own players, not that of an audio object.
    if (auto* manager = AudioManager::GetInstance()) manager->PoolAudioPlayer(m_AudioPlayer);
  }
  ForgetPlayer();
}

KippoAudio::AudioPlayer::Delegate AudioBehaviour::GetCompletion() {
  return KippoAudio::AudioPlayer::Delegate::Method<&AudioBehaviour::OnPlaybackComplete>(*this);
}

bool AudioBehaviour::OwnsPlayer() {
  return m_AudioPlayer && m_AudioPlayer->GetPlaybackCompleteDelegate() == GetCompletion();
}

void AudioBehaviour::OnPlaybackComplete(KippoAudio::AudioPlayer* player) {
  // A completion for a player other than the current one must not drop the current one.
  if (player == m_AudioPlayer.Get()) ForgetPlayer();
}

void AudioBehaviour::ForgetPlayer() {
  m_AudioPlayer = nullptr;
  if (auto* music = Audio::MusicManager::GetInstance()) music->RemoveProximityPoint(*this);
}

AudioPlayerRef AudioBehaviour::PlayClip(AudioClip* clip, bool isLoop) {
  auto* manager = AudioManager::GetInstance();
  AudioPlayerRef player = manager ? manager->Play(clip) : nullptr;
  // Set for false too, since pooled players are used again and may still loop.
  if (player) player->GetSource().SetLoop(isLoop);
  return player;
}

void FaceAudioBehaviour::Declare(ClassBuilder& c) {
  AudioBehaviour::Declare(c);
  c.Field("FaceBehaviour", &FaceAudioBehaviour::m_FaceBehaviour);
}

AudioPlayerRef FaceAudioBehaviour::StartSound() {
  // Reads the choice made by FaceBehaviour::Activate. Before that there is no expression, and so
  // no sound.
  const FaceExpression* expression = Ask<&FaceBehaviour::GetExpression>(m_FaceBehaviour);
  return expression ? PlayClip(expression->GetRandomVoiceover().Audio.Get(), expression->IsLoop()) : nullptr;
}

void ProximityAudioBehaviour::Declare(ClassBuilder& c) {
  AudioBehaviour::Declare(c);
  c.Field("AudioSceneObject", &ProximityAudioBehaviour::m_AudioSceneObject);
  c.Field("AudioClip", &ProximityAudioBehaviour::m_AudioClip);
  c.Field("IsLoop", &ProximityAudioBehaviour::m_IsLoop);
}

AudioPlayerRef ProximityAudioBehaviour::StartSound() {
  // The audio object goes first; the clip and its loop setting count only without one.
  if (!m_AudioSceneObject) return PlayClip(m_AudioClip.Get(), m_IsLoop);
  auto* music = Audio::MusicManager::GetInstance();
  return music ? music->PlayMusic(m_AudioSceneObject.Get(), *this) : nullptr;
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::FaceAudioBehaviour)
ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::ProximityAudioBehaviour)
