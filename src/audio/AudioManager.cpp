/*
 * Lends out audio players and takes them back. Playing a clip takes the first player below the
 * pool object, or a new one, moves it to its parent and starts it; PoolAudioPlayer resets it and
 * moves it back. A source of a scene instead gets a player on its own object, which is never
 * pooled. Whether a player is idle is told by its place below the pool alone, so moving it is what
 * lends it or returns it.
 */
#include "audio/AudioManager.h"

#include "audio/VolumeFade.h"
#include "engine/frame/LoadHook.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioListener.h"

using namespace Engine;

namespace KippoAudio {

static const LoadHook s_CreateManager(LoadHook::AfterFirstScene, &AudioManager::InitializeOnLoad);

void AudioManager::InitializeOnLoad() { GetInstance(); }

AudioManagerState AudioManager::GetState() {
  return IsAppRunning() ? AudioManagerState::Unknown : AudioManagerState::Quit;
}

void AudioManager::OnCreate() {
  // A second manager removes itself with its whole object, so only the first one gets a listener
  // here.
  if (GetInstance() != this)
    Destroy(&GetSceneObject());
  else if (!GetComponent<AudioListener>())
    GetSceneObject().AddComponent<AudioListener>();
}

float AudioManager::GetVolume() const { return AudioListener::GetVolume(); }
void AudioManager::SetVolume(float volume) { AudioListener::SetVolume(volume); }

void AudioManager::FadeVolume(float from, float to, float duration, AudioPlayer::Delegate completion) {
  // A negative start means the present volume: at 0.6, the -1 of FadeOut fades from 0.6 to 0.
  VolumeFade::Start(*this, Callback<void(float)>::Method<&AudioManager::SetVolume>(*this), nullptr,
                    {std::move(completion), duration, from < 0 ? GetVolume() : from, to});
}

AudioPlayerRef AudioManager::Play(AudioClip* clip, SceneObject* parent) {
  if (!clip) return nullptr;
  AudioPlayer* idle = FindAudioPlayer();
  AudioPlayer& player = idle ? *idle : CreateAudioPlayer();
  // It has to leave the inactive pool before it can play.
  ParentAudioPlayer(player, parent);
  player.GetSource().SetClip(clip);
  player.GetSource().SetTime(0);
  player.Play();
  return &player;
}

AudioPlayerRef AudioManager::Play(AudioSource* source, SceneObject* parent) {
  if (!source || !source->GetClip()) return nullptr;
  SceneObject& object = source->GetSceneObject();
  AudioPlayer* player = object.GetComponent<AudioPlayer>();
  if (!player) player = &object.AddComponent<AudioPlayer>();
  // The object belongs to the scene, so the end of its sound must not put it into the pool.
  player->SetDontPool(true);
  // Noted before the move, which changes the parent. A source that an earlier play has moved out
  // of its scene skips this and keeps its first home.
  if (!object.IsKeptAcrossScenes()) {
    player->m_Home = object.GetParent();
    if (!player->m_Home) player->m_Home = object.GetScene();
    player->m_HasHome = true;
  }
  ParentAudioPlayer(*player, parent);
  // If the new parent is in a scene too, the object goes with that scene and there is no home to
  // watch.
  if (!object.IsKeptAcrossScenes()) player->m_HasHome = false;
  player->Play();
  return player;
}

AudioPlayer* AudioManager::FindAudioPlayer() {
  SceneObject& pool = GetAudioPlayerPool();
  return pool.GetChildCount() > 0 ? pool.GetChild(0).GetComponent<AudioPlayer>() : nullptr;
}

AudioPlayer& AudioManager::CreateAudioPlayer() {
  return SceneObject::Create("AudioPlayer", &GetAudioPlayerPool()).AddComponent<AudioPlayer>();
}

void AudioManager::ParentAudioPlayer(AudioPlayer& player, SceneObject* parent) {
  player.GetSceneObject().SetParent(parent ? parent : &GetSceneObject(), SceneObject::Keep::Local);
  // The player sits exactly on its parent. A source of a scene also loses the local position,
  // angles and scale that it had.
  Transform& transform = player.GetTransform();
  transform.SetLocalPosition({});
  transform.SetLocalAngles({});
  transform.SetLocalScale(Vector3::One());
}

void AudioManager::FadeScene(float volume) { AudioListener::SetSceneVolume(volume); }

void AudioManager::EndScene() {
  for (AudioPlayer* player : GetComponentsInChildren<AudioPlayer>())
    if (!player->GetSource().OutlivesScene()) PoolAudioPlayer(player);
  // Only after the leftovers are stopped, or they would be heard at full volume again.
  FadeScene(1);
}

void AudioManager::PoolAudioPlayer(AudioPlayerRef reference) {
  AudioPlayer* player = reference.Get();
  if (!player) return;
  // It belongs to its scene, or goes with it.
  if (player->GetDontPool() || player->IsBeingDestroyed()) return player->Stop();
  player->ResetAudioSource();
  // The listener of this sound must not be called for the next one.
  player->m_PlaybackCompleteDelegate = nullptr;
  ++player->m_PoolCount;
  // There it is inactive, which also ends its fade.
  player->GetSceneObject().SetParent(&GetAudioPlayerPool(), SceneObject::Keep::Local);
}

SceneObject& AudioManager::GetAudioPlayerPool() {
  // Made on first use, and again if the object is gone.
  if (!m_AudioPlayerPool) {
    m_AudioPlayerPool = &SceneObject::Create("AudioPlayerPool", &GetSceneObject());
    m_AudioPlayerPool->SetActive(false);
  }
  return *m_AudioPlayerPool;
}

}  // namespace KippoAudio

ENGINE_CLASS(KippoAudio::AudioManager)
