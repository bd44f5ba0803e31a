/*
 * Adds up the way a vehicle rolls as a phase, which winds up a spring and starts a sound each time
 * it reaches 1. The sound plays at once or after a countdown that runs on in later steps, even if
 * the vehicle stands.
 */
#include "playset/scene/vehicles/VehiclePipeDriver.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace KippoPlayset::Spots::Vehicles {

void VehiclePipeDriver::Declare(ClassBuilder& c) {
  c.Field("Audio", &VehiclePipeDriver::m_Audio);
  c.Field("AudioDelay", &VehiclePipeDriver::m_AudioDelay);
  c.Field("Freq", &VehiclePipeDriver::m_Freq);
  c.Field("WindupDist", &VehiclePipeDriver::m_WindupDist);
  c.Field("Phase", &VehiclePipeDriver::m_Phase);
  c.Field("Spring", &VehiclePipeDriver::m_Spring);
  c.Method("Fire", &VehiclePipeDriver::Fire);
  c.Method("PlayAudio", &VehiclePipeDriver::PlayAudio);
}

void VehiclePipeDriver::UpdatePipe(Vector2 velocity) {
  // The fourth power keeps most of the windup for the end: with the default distance, phase 0.5
  // gives -0.0125 and phase 0.9 about -0.13. After the wrap the offset falls back to nearly 0.
  m_Spring->SetRestOffset(-m_WindupDist * std::pow(m_Phase, 4.0f));
  m_Phase += std::abs(velocity.X) * m_Freq;
  if (m_Phase >= 1) {
    // Keeps what is over, so 1.05 goes on from 0.05. A step that passes several whole phases still
    // fires once.
    m_Phase = std::fmod(m_Phase, 1.0f);
    Fire();
  }
  // A value of 0 or less means that no sound is waiting. Firing again during the countdown starts
  // it anew.
  if (m_TimeUntilAudio > 0 && (m_TimeUntilAudio -= Engine::Time::GetFixedStep()) <= 0) PlayAudio();
}

void VehiclePipeDriver::Fire() {
  if (m_AudioDelay > 0)
    m_TimeUntilAudio = m_AudioDelay;
  else
    PlayAudio();
}

void VehiclePipeDriver::PlayAudio() { Audio::AudioUtil::PlayAudio(m_Audio.Get()); }

}  // namespace KippoPlayset::Spots::Vehicles

ENGINE_CLASS(KippoPlayset::Spots::Vehicles::VehiclePipeDriver)
