/*
 * Drives a looping sound from the summed speed of a moveable and a rotatable. Each update gets the
 * player, starting the loop if needed, places the speed between its limits, and eases volume and
 * pitch towards the matching values. Distance from the falloff origin lowers the volume further.
 */
#include "playset/core/audio/ControlledAudio.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace KippoPlayset::Audio {

void ControlledAudio::Declare(ClassBuilder& c) {
  c.Field("Audio", &ControlledAudio::m_Audio);
  c.Field("Rotatable", &ControlledAudio::m_Rotatable);
  c.Field("MinSpeed", &ControlledAudio::m_MinSpeed);
  c.Field("MaxSpeed", &ControlledAudio::m_MaxSpeed);
  c.Field("MinVolume", &ControlledAudio::m_MinVolume);
  c.Field("MaxVolume", &ControlledAudio::m_MaxVolume);
  c.Field("VolumeResponse", &ControlledAudio::m_VolumeResponse);
  c.Field("VolumeFalloffDistance", &ControlledAudio::m_VolumeFalloffDistance);
  c.Field("VolumeFalloffOrigin", &ControlledAudio::m_VolumeFalloffOrigin);
  c.Field("MinPitch", &ControlledAudio::m_MinPitch);
  c.Field("MaxPitch", &ControlledAudio::m_MaxPitch);
  c.Field("PitchResponse", &ControlledAudio::m_PitchResponse);
}

void MotionControlledAudio::Declare(ClassBuilder& c) {
  ControlledAudio::Declare(c);
  // Declared here and not in the base, so a RotationControlledAudio has no such field.
  c.Field("Moveable", &MotionControlledAudio::m_Moveable);
}

KippoAudio::AudioPlayer* ControlledAudio::GetAudioPlayer() {
  // A sound also ends when its object is switched off; it can begin again once that is back.
  if (m_AudioPlayer && (m_AudioPlayer->IsPlaying() || !m_AudioPlayer->GetSceneObject().IsActive()))
    return m_AudioPlayer.Get();
  m_AudioPlayer = AudioUtil::PlayAudio(m_Audio.Get());
  if (!m_AudioPlayer) return nullptr;
  // Must be read before the volume is set to 0 below, since UpdateAudio scales this value.
  m_BaseVolume = m_AudioPlayer->GetVolume();
  m_AudioPlayer->GetSource().SetLoop(true);
  m_AudioPlayer->SetVolume(0);
  return m_AudioPlayer.Get();
}

void ControlledAudio::UpdateAudio() {
  KippoAudio::AudioPlayer* player = m_Moveable || m_Rotatable ? GetAudioPlayer() : nullptr;
  if (!player) return;
  float speed = (m_Moveable ? m_Moveable->GetVelocity().Length() : 0) +
                (m_Rotatable ? m_Rotatable->GetLinearVelocity().Length() : 0);
  float t = InverseLerp(m_MinSpeed, m_MaxSpeed, speed);
  // The moveable's place wins when both exist; the check at the top ensures that there is at least
  // one.
  float x = (m_Moveable ? m_Moveable->GetPosition() : m_Rotatable->GetPosition()).X;
  float volume = m_BaseVolume * Lerp(m_MinVolume, m_MaxVolume, t) *
                 AudioUtil::GetRolloff(x, m_VolumeFalloffOrigin.X, m_VolumeFalloffDistance);
  // Eases from the player's current volume: at a response of 0.3, a new loop with a target of 1
  // goes 0, 0.3, 0.51.
  player->SetVolume(LerpUnclamped(player->GetVolume(), volume, m_VolumeResponse));
  AudioSource& source = player->GetSource();
  source.SetPitch(LerpUnclamped(source.GetPitch(), Lerp(m_MinPitch, m_MaxPitch, t), m_PitchResponse));
}

void ControlledAudio::StopAudio() {
  // The reference is kept; GetAudioPlayer replaces it once it finds the player stopped and its
  // object active.
  if (m_AudioPlayer) m_AudioPlayer->Stop();
}

}  // namespace KippoPlayset::Audio

ENGINE_CLASS(KippoPlayset::Audio::MotionControlledAudio)
ENGINE_CLASS(KippoPlayset::Audio::RotationControlledAudio)
