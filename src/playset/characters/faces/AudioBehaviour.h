#pragma once

#include "audio/AudioPlayer.h"
#include "audio/AudioPlayerRef.h"
#include "playset/characters/faces/FaceBehaviour.h"
#include "playset/core/audio/AudioProximityPoint.h"

namespace KippoPlayset::Rigs::Behaviours {

// Base of the behaviours that sound while they are active, mixed by the MusicManager from the place of a
// moveable: the nearest on their object or above, unless the scene names one.
class AudioBehaviour : public Engine::Component,
                       public virtual IRigBehaviour,
                       public Audio::AudioProximityPoint {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // A sound that still plays goes on.
  void Activate() override;
  void Deactivate() override;
  void OnDisable() override { Deactivate(); }

 protected:
  // None without a clip.
  static KippoAudio::AudioPlayerRef PlayClip(Engine::AudioClip* clip, bool isLoop);

 private:
  virtual KippoAudio::AudioPlayerRef StartSound() = 0;
  KippoAudio::AudioPlayer::Delegate GetCompletion();
  // Characters may share an audio object. Its player belongs to whoever last set its completion.
  bool OwnsPlayer();
  void OnPlaybackComplete(KippoAudio::AudioPlayer* player);
  void ForgetPlayer();

  // None once the sound has ended, since the player may then play another.
  KippoAudio::AudioPlayerRef m_AudioPlayer;
};

// A voice of the expression that a FaceBehaviour has chosen, which must come before it in a compound.
class FaceAudioBehaviour final : public AudioBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  KippoAudio::AudioPlayerRef StartSound() override;

  Engine::OnSelf<FaceBehaviour> m_FaceBehaviour{this};
};

// An audio object, or else a clip.
class ProximityAudioBehaviour final : public AudioBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  KippoAudio::AudioPlayerRef StartSound() override;

  Engine::Ref<Engine::SceneObject> m_AudioSceneObject;
  Engine::AssetHandle<Engine::AudioClip> m_AudioClip;
  bool m_IsLoop = false;
};

}  // namespace KippoPlayset::Rigs::Behaviours
