/*
 * Makes the loops of rides follow a speed. Each frame RideLoop asks the subclass for its speed,
 * turns it into a volume and a pitch, and hands both to the subclass's Adjust. Smoothed loops
 * approach these values bit by bit, while gated loops take them at once or fade out.
 */
#include "playsets/glimmet/audio/RideAudio.h"

using namespace Engine;

namespace Glimmet::Audio {

void RideLoop::Declare(ClassBuilder& c) {
  ViewRolloffAudio::Declare(c);
  c.Field("Audio", &RideLoop::m_Audio);
  c.Field("VolumeRange", &RideLoop::m_VolumeRange);
  c.Field("PitchRange", &RideLoop::m_PitchRange);
}

void RideLoop::OnFrame() {
  KippoAudio::AudioPlayer* player = m_Player.GetPlaying();
  if (!player) return;
  // With a speed range of 0 to 4, a speed of 1 gives 0.25. A volume range of 0.2 to 1 then yields
  // 0.4, which a rolloff of 0.5 halves to 0.2.
  const float t = InverseLerp(m_SpeedRange.X, m_SpeedRange.Y, GetSpeed());
  Adjust(player->GetSource(), GetRolloffVolume() * Lerp(m_VolumeRange.X, m_VolumeRange.Y, t),
         Lerp(m_PitchRange.X, m_PitchRange.Y, t));
}

void SmoothedRideLoop::Declare(ClassBuilder& c) { DeclareWith(c, "SpeedRange"); }

void SmoothedRideLoop::DeclareWith(ClassBuilder& c, const char* speedRangeName) {
  RideLoop::Declare(c);
  // The range is a protected member of RideLoop, so its pointer must be formed through this class.
  c.Field(speedRangeName, &SmoothedRideLoop::m_SpeedRange);
  c.Field("VolumeSensitivity", &SmoothedRideLoop::m_VolumeSensitivity);
  c.Field("PitchSensitivity", &SmoothedRideLoop::m_PitchSensitivity);
}

void SmoothedRideLoop::Adjust(AudioSource& source, float volume, float pitch) const {
  // Counted per frame, not per second: at 0.1, a gap of 1 shrinks to 0.9 and then 0.81.
  source.SetVolume(Lerp(source.GetVolume(), volume, m_VolumeSensitivity));
  source.SetPitch(Lerp(source.GetPitch(), pitch, m_PitchSensitivity));
}

void GatedRideLoop::Declare(ClassBuilder& c) {
  RideLoop::Declare(c);
  c.Field("SpeedRange", &GatedRideLoop::m_SpeedRange);
  c.Field("VolumeDecreaseSpeed", &GatedRideLoop::m_VolumeDecreaseSpeed);
}

void GatedRideLoop::Adjust(AudioSource& source, float volume, float pitch) const {
  // The fade starts from the present volume and ignores the one passed in: at 0.1, 0.5 becomes
  // 0.45. The pitch goes on following the speed meanwhile.
  source.SetVolume(m_RollOffAudio ? Lerp(source.GetVolume(), 0, m_VolumeDecreaseSpeed) : volume);
  source.SetPitch(pitch);
}

}  // namespace Glimmet::Audio

namespace Glimmet::Spots {

void CowboyGrolle::CowboyGrolleAudio::OnDisable() {
  if (KippoAudio::AudioPlayer* player = m_Player.GetPlaying()) player->SetVolume(0);
}

void TeaCupRide::TeaCupAudio::Declare(ClassBuilder& c) {
  GatedRideLoop::Declare(c);
  c.Field("Movable", &TeaCupAudio::m_Movable);
}

}  // namespace Glimmet::Spots

ENGINE_CLASS(Glimmet::Spots::Carousel::CarouselAudio)
ENGINE_CLASS(Glimmet::Spots::CowboyGrolle::CowboyGrolleAudio)
ENGINE_CLASS(Glimmet::Spots::TeaCupRide::TeaCupRideAudio)
ENGINE_CLASS(Glimmet::Spots::TeaCupRide::TeaCupAudio)
