#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Lookup.h"
#include "engine/sound/AudioSource.h"

namespace KippoAudio {

// Plays the audio source on its object, fades it, and tells when the sound has ended by itself. The
// AudioManager lends players out and takes them back when they have ended: keep one as an AudioPlayerRef.
class AudioPlayer : public Engine::Component {
 public:
  using Delegate = Engine::Callback<void(AudioPlayer*)>;

  static void Declare(Engine::ClassBuilder& c);

  // For pitch, loop and the like. Added when the object has none.
  Engine::AudioSource& GetSource();
  bool IsPlaying() { return GetSource().IsPlaying(); }
  float GetVolume() { return GetSource().GetVolume(); }
  void SetVolume(float volume) { GetSource().SetVolume(volume); }

  // From the beginning, also after a pause of its source, during which it stays lent out. Ends a running
  // fade.
  void Play();
  // The player stays where it is and can play again. There is no completion.
  void Stop();
  // Goes from one volume to another, gently at both ends, and then tells the completion. It starts from the
  // present volume when `from` is negative. Another fade, Play, and switching the object off end it without
  // completion; on an inactive object nothing happens at all. It counts frames, not seconds.
  void FadeVolume(float from, float to, float duration, Delegate completion = nullptr);

  // Called once for each Play when the sound has ended by itself. The manager forgets it when it takes the
  // player back.
  const Delegate& GetPlaybackCompleteDelegate() const { return m_PlaybackCompleteDelegate; }
  void SetPlaybackCompleteDelegate(Delegate delegate) { m_PlaybackCompleteDelegate = std::move(delegate); }
  // Such a player never goes back to the manager: it stays where it is, to be played again.
  bool GetDontPool() const { return m_DontPool; }
  void SetDontPool(bool dontPool) { m_DontPool = dontPool; }

  virtual void OnPlaybackComplete();
  void OnFrame() override;

 private:
  friend class AudioManager;
  friend class AudioPlayerRef;

  void Cleanup();
  void ResetAudioSource();

  Engine::OnSelfOrAdded<Engine::AudioSource> m_Source{this};
  Delegate m_PlaybackCompleteDelegate;
  bool m_DontPool = false;
  bool m_PlaybackCompleteEnabled = false;
  // How often it went back to the manager.
  uint32_t m_PoolCount = 0;
  // What it was taken from to outlast it, the object above or the scene.
  Engine::Ref<Engine::Object> m_Home;
  bool m_HasHome = false;
};

}  // namespace KippoAudio
