/*
 * Fades a vehicle's tune in and out through one audio player, which the first fade-in gets from
 * the audio manager and later ones use again. Starting and fading out both cancel the waiting
 * task, so a stop during the delay also calls off the fade-in.
 */
#include "playsets/kestrow/driving/audio/VehicleMusic.h"

#include "audio/AudioManager.h"
#include "engine/core/Fields.h"

using namespace Engine;
using namespace KippoAudio;

namespace Kestrow::Driving {

void VehicleMusic::Declare(ClassBuilder& c) {
  c.Field("AudioClip", &VehicleMusic::m_AudioClip);
  c.Field("Delay", &VehicleMusic::m_Delay);
  c.Field("VolumeTrim", &VehicleMusic::m_VolumeTrim);
}

void VehicleMusic::OnStartDriving() {
  if (!m_AudioClip) return;
  StopAllTasks();
  StartTask(RunFadeIn());
}

FrameTask VehicleMusic::RunFadeIn() {
  co_await Seconds(m_Delay);
  if (!m_AudioPlayer) {
    AudioManager* manager = AudioManager::GetInstance();
    if (!manager) co_return;
    m_AudioPlayer = manager->Play(m_AudioClip.Get(), &GetSceneObject());
  } else if (!IsPlaying()) {
    // FadeOut stops the player at its end, so it has to be played again here. One that is still
    // fading out runs on and just gets the new fade.
    m_AudioPlayer->Play();
  }
  m_AudioPlayer->GetSource().SetLoop(true);
  m_AudioPlayer->FadeVolume(0, m_VolumeTrim, 1.5f);
}

void VehicleMusic::FadeOut(float duration) {
  StopAllTasks();
  if (m_AudioPlayer) m_AudioPlayer->FadeVolume(-1, 0, duration, [](AudioPlayer* player) { player->Stop(); });
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::VehicleMusic)
