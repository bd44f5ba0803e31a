/*
 * Plays a citizen's clip and spaces out the loud calls of the town. Call picks a volume by a time
 * that the citizens share, and Play scales it by the ProximityVolume and starts the clip. Only a
 * loud call that got a player moves that time on.
 */
#include "playsets/quendle/citizens/CitizenVoice.h"

#include "audio/AudioManager.h"
#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace Quendle::Citizens {

void CitizenVoice::Declare(ClassBuilder& c) {
  c.Field("Clip", &CitizenVoice::m_Clip);
  c.Field("CallVolume", &CitizenVoice::m_CallVolume);
  c.Field("MurmurVolume", &CitizenVoice::m_MurmurVolume);
}

void CitizenVoice::Call() {
  // Seconds between two calls.
  constexpr float MinPause = 10, MaxPause = 20;
  // After a loud call at second 100 that draws a pause of 14, citizens murmur until 114; a murmur
  // does not lengthen the wait.
  if (Time::GetTime() < s_TimeOfNextCall.Get())
    Play(m_MurmurVolume);
  else if (Play(m_CallVolume))
    s_TimeOfNextCall = Time::GetTime() + Random::Range(MinPause, MaxPause);
}

KippoAudio::AudioPlayerRef CitizenVoice::Play(float volume) {
  auto* manager = KippoAudio::AudioManager::GetInstance();
  // Scaled before the test for 0, so a citizen out of earshot does not use up the next loud call.
  volume *= m_ProximityVolume->GetVolume();
  KippoAudio::AudioPlayerRef player =
      manager && volume > 0 ? manager->Play(m_Clip.Get(), &GetSceneObject()) : nullptr;
  if (player) player->SetVolume(volume);
  return player;
}

}  // namespace Quendle::Citizens

ENGINE_CLASS(Quendle::Citizens::CitizenVoice)
