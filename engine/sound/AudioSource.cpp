/*
 * Holds the settings of one sound and hands the playing to the SoundSystem. m_Voice decides the
 * path: without a voice, setters only store their value for later; with one, Change passes it on
 * at once. A delayed start is a task in m_Delay, which Play, Pause and Stop all call off first.
 */
#include "engine/sound/AudioSource.h"

#include "engine/core/Fields.h"
#include "engine/sound/SoundSystem.h"

namespace Engine {

void AudioSource::Declare(ClassBuilder& c) {
  c.Field("Clip", &AudioSource::m_Clip);
  c.Field("Loop", &AudioSource::m_Loop);
  c.Field("InStep", &AudioSource::m_InStep);
  c.Field("PlayOnEnable", &AudioSource::m_PlayOnEnable);
  c.Field("Volume", &AudioSource::m_Volume);
  c.Field("Pitch", &AudioSource::m_Pitch);
  c.Field("Pan", &AudioSource::m_Pan);
  c.Method("Play", &AudioSource::Play);
  c.Method("Pause", &AudioSource::Pause);
  c.Method("Stop", &AudioSource::Stop);
}

void AudioSource::SetClip(AssetHandle<AudioClip> clip) {
  // Stops while the old clip is still set, so the voice never outlasts the clip it was started
  // with.
  Stop();
  m_Clip = std::move(clip);
}

float AudioSource::GetTime() const {
  return m_Voice < 0 ? m_StartTime : static_cast<float>(SoundSystem::Get().GetTime(*this));
}
void AudioSource::SetTime(float seconds) {
  // Negative times become 0, and so does NaN, as it fails the comparison.
  seconds = seconds > 0 ? seconds : 0;
  if (m_Voice < 0)
    m_StartTime = seconds;
  else
    SoundSystem::Get().SetTime(*this, seconds);
}

void AudioSource::Change() {
  if (m_Voice >= 0) SoundSystem::Get().Change(*this);
}
void AudioSource::SetLoop(bool isLoop) {
  m_Loop = isLoop;
  Change();
}
void AudioSource::SetVolume(float volume) {
  m_Volume = volume;
  Change();
}
void AudioSource::SetPitch(float pitch) {
  m_Pitch = pitch;
  Change();
}
void AudioSource::SetPan(float pan) {
  m_Pan = pan;
  Change();
}

void AudioSource::SetOutlivesScene(bool outlivesScene) {
  m_OutlivesScene = outlivesScene;
  Change();
}
float AudioSource::GetHeardVolume() const {
  const SoundSystem& sounds = SoundSystem::Get();
  // At 0.5 each, the two volumes give 0.25.
  return sounds.GetVolumeOf(*this) * sounds.GetVolume();
}

void AudioSource::Play() {
  StopTask(m_Delay);
  AudioClip* clip = GetClip();
  if (IsActiveAndEnabled() && clip && clip->GetFrameCount() > 0) SoundSystem::Get().Play(*this);
}
void AudioSource::PlayAfter(float seconds) {
  Stop();
  // On an inactive source this only stops. Whether there is a clip to play is tested when the wait
  // is over, in Play.
  if (IsActiveAndEnabled()) m_Delay = StartTask(WaitAndPlay(seconds));
}
FrameTask AudioSource::WaitAndPlay(float seconds) {
  co_await Seconds(seconds);
  Play();
}
void AudioSource::Pause() {
  StopTask(m_Delay);
  if (m_Voice >= 0) SoundSystem::Get().Pause(*this);
}
void AudioSource::Stop() {
  StopTask(m_Delay);
  if (m_Voice >= 0) SoundSystem::Get().Stop(*this);
}
bool AudioSource::IsPlaying() const { return m_Voice >= 0 && !SoundSystem::Get().IsPaused(*this); }

// Losing presence also calls off a delayed start, and coming back does not resume it.
void AudioSource::OnPresenceChanged(bool isPresent) {
  if (!isPresent)
    Stop();
  else if (m_PlayOnEnable)
    Play();
}

}  // namespace Engine

ENGINE_CLASS(Engine::AudioSource)
