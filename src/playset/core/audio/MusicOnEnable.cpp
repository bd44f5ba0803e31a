/*
 * Starts a task on enabling that waits for the gate and then registers this object with the
 * manager as a proximity point. The player is kept in m_AudioPlayer: pausing leaves it there for
 * the next enabling, while Stop empties the field, so that the next enabling asks for a new one.
 */
#include "playset/core/audio/MusicOnEnable.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioGate.h"
#include "playset/core/audio/MusicManager.h"

using namespace Engine;

namespace KippoPlayset::Audio {

void MusicOnEnable::Declare(ClassBuilder& c) {
  DeclarePoint<MusicOnEnable>(c);
  c.Field("Audio", &MusicOnEnable::m_Audio);
  c.Field("PauseOnDisable", &MusicOnEnable::m_PauseOnDisable);
}

void MusicOnEnable::OnEnable() {
  if (!m_Moveable) m_Moveable = GetComponentInParents<Core::Moveable>();
  StartTask(PlayWhenAllowed());
}

FrameTask MusicOnEnable::PlayWhenAllowed() {
  while (!AudioGate::IsOpen()) co_await NextFrame();
  MusicManager* manager = MusicManager::GetInstance();
  if (!manager) co_return;
  if (!m_AudioPlayer) {
    m_AudioPlayer = manager->PlayMusic(m_Audio.Get(), *this);
  } else {
    // The player was kept through a pause. Registering it again also sets its volume to 0, so it
    // swells anew.
    m_AudioPlayer->GetSource().Play();
    // The manager forgets a player whose object was switched off.
    manager->PlayMusic(m_AudioPlayer, *this);
  }
}

void MusicOnEnable::OnDisable() {
  // A task still waiting for the gate would otherwise start the music after the disabling.
  StopAllTasks();
  if (!m_PauseOnDisable)
    Stop();
  else if (m_AudioPlayer)
    m_AudioPlayer->GetSource().Pause();
}

void MusicOnEnable::Stop() {
  if (MusicManager* manager = MusicManager::GetInstance()) manager->RemoveProximityPoint(*this);
  // Emptying the field first makes a second call harmless, as when OnDestroy follows OnDisable.
  if (auto player = std::exchange(m_AudioPlayer, nullptr)) player->Stop();
}

}  // namespace KippoPlayset::Audio

ENGINE_CLASS(KippoPlayset::Audio::MusicOnEnable)
