#pragma once

#include "audio/AudioPlayerRef.h"
#include "engine/scene/Singleton.h"

namespace KippoAudio {

enum class AudioManagerState { Unknown = 0, Quit = 1 };

// The singleton that plays the sounds of the app, and holds the volume of them all:
//
//   if (AudioManager* manager = AudioManager::GetInstance()) manager->Play(m_TapSound.Get());
//
// Players are lent out from a pool and go back by themselves when their sound has ended.
class AudioManager final : public Engine::PersistentSingleton<AudioManager> {
 public:
  static AudioManagerState GetState();
  static void InitializeOnLoad();

  // 0 to 1, for all sounds.
  float GetVolume() const;
  void SetVolume(float volume);
  // Like the fade of a player; the completion gets no player.
  void FadeVolume(float from, float to, float duration, AudioPlayer::Delegate completion = nullptr);
  // From silence within a second, and back to it within half of one.
  void FadeIn() { FadeVolume(0, 1, 1); }
  void FadeOut() { FadeVolume(-1, 0, 0.5f); }

  // Plays a clip below the parent, whose end also ends the sound, or below the manager. None without a clip.
  AudioPlayerRef Play(Engine::AudioClip* clip, Engine::SceneObject* parent = nullptr);
  // Plays a source of a scene. Its whole object moves to the parent, or the manager, and stays there to be
  // played again. One that was moved out of its scene goes when the object that it came from is gone and its
  // sound has ended; a loop ends then. None without a source or a clip.
  AudioPlayerRef Play(Engine::AudioSource* source, Engine::SceneObject* parent);
  // What is heard of the scene while it leaves, 0 to 1. What outlives it stays as loud as it is.
  void FadeScene(float volume);
  // Ends what the scene has left behind. The next sounds are those of another scene.
  void EndScene();
  // Takes back a player that somebody has no more use for. One that is not to be pooled is only stopped.
  void PoolAudioPlayer(AudioPlayerRef player);
  // The inactive object above all idle players; the one that has been idle for longest comes first.
  Engine::SceneObject& GetAudioPlayerPool();

  void OnCreate() override;

 private:
  AudioPlayer* FindAudioPlayer();
  AudioPlayer& CreateAudioPlayer();
  void ParentAudioPlayer(AudioPlayer& player, Engine::SceneObject* parent);

  Engine::Ref<Engine::SceneObject> m_AudioPlayerPool;
};

}  // namespace KippoAudio
