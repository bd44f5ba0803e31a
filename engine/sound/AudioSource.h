#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

namespace Engine {

// Plays one clip at a time. It reads as playing from the call of Play to the last sample. On an inactive
// object Play does nothing, and switching the object off stops the sound.
class AudioSource final : public Component {
 public:
  static void Declare(ClassBuilder& c);

  AudioClip* GetClip() const { return m_Clip.Get(); }
  // Stops what is playing.
  void SetClip(AssetHandle<AudioClip> clip);
  // Seconds from the start of the clip. Set before Play, it is where the sound will start, once.
  float GetTime() const;
  void SetTime(float seconds);
  bool IsLoop() const { return m_Loop; }
  void SetLoop(bool isLoop);
  // For tunes of one length that are heard together: one that starts, or is heard again, goes on from where
  // the others are by then, so that all stay on one beat.
  bool IsInStep() const { return m_InStep; }
  void SetInStep(bool isInStep) { m_InStep = isInStep; }
  // 0 to 1
  float GetVolume() const { return m_Volume; }
  void SetVolume(float volume);
  // 1 is the clip's own pitch and speed.
  float GetPitch() const { return m_Pitch; }
  void SetPitch(float pitch);
  // -1 left, 1 right
  float GetPan() const { return m_Pan; }
  void SetPan(float pan);
  void SetPlayOnEnable(bool isPlayOnEnable) { m_PlayOnEnable = isPlayOnEnable; }
  // For the sound of a button that leads away: it does not fade with its scene.
  bool OutlivesScene() const { return m_OutlivesScene; }
  void SetOutlivesScene(bool outlivesScene);
  // The volume after all fades.
  float GetHeardVolume() const;

  // Goes on after Pause, else starts anew, also while it is playing.
  void Play();
  // Stops, and plays after so much game time. Until then it is not playing; Play, Pause and Stop call it off.
  void PlayAfter(float seconds);
  void Pause();
  void Stop();
  // False while it is paused.
  bool IsPlaying() const;
  bool IsPaused() const { return m_Voice >= 0 && !IsPlaying(); }

 protected:
  void OnPresenceChanged(bool isPresent) override;

 private:
  friend class SoundSystem;
  void Change();
  FrameTask WaitAndPlay(float seconds);

  AssetHandle<AudioClip> m_Clip;
  bool m_Loop = false, m_InStep = false, m_PlayOnEnable = false, m_OutlivesScene = false;
  float m_Volume = 1, m_Pitch = 1, m_Pan = 0;
  float m_StartTime = 0;
  TaskHandle m_Delay;
  // Its voice in the sound system while it plays or pauses; -1 for none.
  int m_Voice = -1;
};

}  // namespace Engine
