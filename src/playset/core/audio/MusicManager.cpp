/*
 * Keeps a list of pairs, a proximity point and its player, and steers the volume and pitch of
 * those players in every frame. PlayMusic adds a pair at volume 0; OnFrame first drops the pairs
 * whose player is gone or inactive, then hands the others to Mix. A fade runs beside this as a
 * task and touches only m_MasterVolume, which Mix reads as its upper limit.
 */
#include "playset/core/audio/MusicManager.h"

#include "audio/AudioManager.h"
#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "playset/core/audio/AudioGate.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace KippoPlayset::Audio {

using namespace KippoAudio;

void MusicManager::Declare(ClassBuilder& c) {
  c.Field("StartFadeDuration", &MusicManager::m_StartFadeDuration);
  c.Field("VolumeResponse", &MusicManager::m_VolumeResponse);
  c.Field("PitchResponse", &MusicManager::m_PitchResponse);
}

AudioPlayerRef MusicManager::PlayMusic(SceneObject* audio, IAudioProximityPoint& point) {
  if (!AudioGate::IsOpen()) return {};
  AudioPlayerRef player = AudioUtil::PlayAudio(audio);
  PlayMusic(player, point);
  return player;
}

void MusicManager::PlayMusic(AudioPlayerRef player, IAudioProximityPoint& point) {
  if (!AudioGate::IsOpen() || !player) return;
  // Drops the point's earlier pair, so that two players are never mixed for one point.
  RemoveProximityPoint(point);
  m_Entries.push_back({&point, player});
  player->SetVolume(0);
}

void MusicManager::StopMusic(IAudioProximityPoint& point) {
  for (const Entry& entry : m_Entries)
    if (entry.Point == &point && entry.Player) entry.Player->Stop();
  RemoveProximityPoint(point);
}

void MusicManager::RemoveProximityPoint(IAudioProximityPoint& point) {
  std::erase_if(m_Entries, [&](const Entry& entry) { return entry.Point == &point; });
}

void MusicManager::OnFrame() {
  // Has to come before the mixing, which dereferences the player without a check.
  std::erase_if(m_Entries, [](const Entry& entry) {
    return !entry.Player || !entry.Player->GetSceneObject().IsActive();
  });
  for (const Entry& entry : m_Entries)
    if (entry.Point && entry.Point->GetMoveable()) Mix(*entry.Point, *entry.Player);
}

void MusicManager::Mix(const IAudioProximityPoint& point, AudioPlayer& player) const {
  const Core::Moveable& moveable = *point.GetMoveable();
  // The camera stands still at x = 0.
  float reach = point.GetAudioRolloffDistance(),
        way = reach > 0 ? std::abs(moveable.GetPosition().X) / reach : 1;
  // With a reach of 10, a source at x = -5 reads the curve at 0.5. A reach of 0 reads it at 1,
  // which also avoids the division.
  float volume = point.GetVolume() * Clamp01(point.GetRolloffCurve().Evaluate(way));
  // At a response of 0.5, a player at 0 with a target of 0.8 goes to 0.4, 0.6, 0.7. The master
  // volume caps the result, so a fade-out pulls loud players down with it at once.
  player.SetVolume(
      std::clamp(LerpUnclamped(player.GetVolume(), volume, m_VolumeResponse), 0.0f, m_MasterVolume));

  // A speed of 1 gives a pitch of 1.75, and one of 1.5 gives 2.5.
  float pitch = Lerp(1, 2.5f, moveable.GetVelocity().Length() - 0.5f);
  player.GetSource().SetPitch(LerpUnclamped(player.GetSource().GetPitch(), pitch, m_PitchResponse));
}

void MusicManager::StartFade(float from, float to, float seconds) {
  // Two fades at once would both write the master volume.
  StopTask(m_Fade);
  m_Fade = StartTask(FadeMasterVolume(from, to, seconds));
}

FrameTask MusicManager::FadeMasterVolume(float from, float to, float seconds) {
  // With a duration of 0 the loop is skipped, and so is the division by it.
  for (float time = 0; time < seconds;) {
    time += Engine::Time::GetFrameStep();
    m_MasterVolume = Lerp(from, to, time / seconds);
    co_await NextFrame();
  }
  m_MasterVolume = to;
}

void MusicManager::OnDestroy() {
  if (AudioManager* manager = AudioManager::GetInstance())
    for (const Entry& entry : m_Entries) manager->PoolAudioPlayer(entry.Player);
}

}  // namespace KippoPlayset::Audio

ENGINE_CLASS(KippoPlayset::Audio::MusicManager)
