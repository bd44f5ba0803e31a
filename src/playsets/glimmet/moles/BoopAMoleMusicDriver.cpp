/*
 * Keeps the music playing once it is armed and sets its volume from the view in every frame.
 * OnFrame starts a player whenever none is playing and gives it the first pitch, so the pitch
 * gained through Win lasts only as long as that player.
 */
#include "playsets/glimmet/moles/BoopAMoleMusicDriver.h"

#include "audio/AudioPlayer.h"
#include "engine/core/Fields.h"

using namespace Engine;

namespace Glimmet::Spots::BoopAMole {

void BoopAMoleMusicDriver::Declare(ClassBuilder& c) {
  ViewRolloffAudio::Declare(c);
  c.Field("Audio", &BoopAMoleMusicDriver::m_Audio);
  c.Field("VolumeRange", &BoopAMoleMusicDriver::m_VolumeRange);
  c.Field("PitchRange", &BoopAMoleMusicDriver::m_PitchRange);
  c.Field("VolumeIncreaseOnWin", &BoopAMoleMusicDriver::m_VolumeIncreaseOnWin);
  c.Field("PitchIncreaseOnWin", &BoopAMoleMusicDriver::m_PitchIncreaseOnWin);
}

void BoopAMoleMusicDriver::OnFrame() {
  if (!m_Arming.IsArmed()) return;
  bool isNew = !m_Player.GetPlaying();
  // Starts at volume 0, so nothing is heard before the volume is worked out below.
  if (isNew) m_Player.Play(m_Audio.Get(), 0);
  KippoAudio::AudioPlayer* player = m_Player.GetPlaying();
  if (!player) return;
  if (isNew) Reset();
  float rolloff = GetRolloffVolume();
  // Rolloff counts twice, as the place in the range and as a factor. With a range of 0.2 to 1, a
  // rolloff of 0.5 gives 0.5 * 0.6 = 0.3.
  player->SetVolume(rolloff * Lerp(m_VolumeRange.X, m_VolumeRange.Y, rolloff));
}

void BoopAMoleMusicDriver::Reset() {
  KippoAudio::AudioPlayer* player = m_Player.GetPlaying();
  if (!player) return;
  player->GetSource().SetPitch(m_PitchRange.X);
  player->SetVolume(m_VolumeRange.X);
}

void BoopAMoleMusicDriver::Win() {
  if (!m_Player.GetPlaying()) return;
  AudioSource& source = m_Player.GetPlaying()->GetSource();
  source.SetPitch(std::clamp(source.GetPitch() + m_PitchIncreaseOnWin, m_PitchRange.X, m_PitchRange.Y));
  source.SetVolume(std::clamp(source.GetVolume() + m_VolumeIncreaseOnWin, m_VolumeRange.X, m_VolumeRange.Y));
}

}  // namespace Glimmet::Spots::BoopAMole

ENGINE_CLASS(Glimmet::Spots::BoopAMole::BoopAMoleMusicDriver)
