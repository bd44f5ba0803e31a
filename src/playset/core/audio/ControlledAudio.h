#pragma once

#include "audio/AudioPlayerRef.h"
#include "playset/core/motion/Moveable.h"
#include "playset/core/rotation/Rotatable.h"

namespace KippoPlayset::Audio {

// Base of the loops whose volume and pitch follow a speed: that of a moveable plus that of a rotatable's end
// point. Either may be missing. The loop runs from its first frame until it is destroyed, silent or not, so
// each needs an audio object of its own.
class ControlledAudio : public Engine::Component {
 public:
  // All but the moveable.
  static void Declare(Engine::ClassBuilder& c);
  void UpdateAudio();
  void OnFrame() override { UpdateAudio(); }
  void OnDestroy() override { StopAudio(); }

 protected:
  // Lazy: it starts the loop, in silence, if that does not run. Null when it cannot be played.
  KippoAudio::AudioPlayer* GetAudioPlayer();
  // Until the next update.
  void StopAudio();
  // Starts nothing.
  KippoAudio::AudioPlayer* FindAudioPlayer() const { return m_AudioPlayer.Get(); }

  Engine::Ref<Core::Moveable> m_Moveable;
  // Factors of the authored volume, at the least and the greatest speed.
  float m_MinVolume = 0, m_MaxVolume = 1;

 private:
  Engine::Ref<Engine::SceneObject> m_Audio;
  Engine::Ref<Core::Rotatable> m_Rotatable;
  // In units per step.
  float m_MinSpeed = 0, m_MaxSpeed = 1;
  float m_MinPitch = 1, m_MaxPitch = 1;
  // The share of the gap that closes in each frame.
  float m_VolumeResponse = 0.3f, m_PitchResponse = 0.3f;
  // See AudioUtil::GetRolloff.
  float m_VolumeFalloffDistance = 0;
  Engine::Vector2 m_VolumeFalloffOrigin;
  KippoAudio::AudioPlayerRef m_AudioPlayer;
  float m_BaseVolume = 0;
};

// The sound of something that moves, turns, or does both.
class MotionControlledAudio final : public ControlledAudio {
 public:
  static void Declare(Engine::ClassBuilder& c);
};

// The sound of something that only turns.
class RotationControlledAudio final : public ControlledAudio {};

}  // namespace KippoPlayset::Audio
