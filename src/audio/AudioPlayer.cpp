/*
 * Drives one audio source and notices when its sound has ended. Play sets
 * m_PlaybackCompleteEnabled; when OnFrame then finds the source neither playing nor paused, it
 * clears the flag, calls the listener and gives the player back. Stopping a sound that plays or is
 * paused clears the flag too, so the listener is not called and the player stays lent until
 * somebody pools it.
 */
#include "audio/AudioPlayer.h"

#include "audio/AudioManager.h"
#include "audio/VolumeFade.h"
#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoAudio {

void AudioPlayer::Declare(ClassBuilder& c) { c.Field("DontPool", &AudioPlayer::m_DontPool); }

AudioSource& AudioPlayer::GetSource() { return *m_Source; }

void AudioPlayer::Play() {
  // A fade left from the last sound would go on changing the volume of this one.
  StopTask(VolumeFade::TaskName);
  if (GetSource().IsPaused()) GetSource().Stop();
  GetSource().Play();
  m_PlaybackCompleteEnabled = true;
}

void AudioPlayer::Stop() {
  // A sound that has just ended by itself keeps its flag, so its completion still comes with the
  // next OnFrame.
  if (!IsPlaying() && !GetSource().IsPaused()) return;
  GetSource().Stop();
  m_PlaybackCompleteEnabled = false;
}

void AudioPlayer::FadeVolume(float from, float to, float duration, Delegate completion) {
  // On an inactive object the volume stays as it is and the completion is not called.
  if (!GetSceneObject().IsActive()) return;
  VolumeFade::Start(*this, Callback<void(float)>::Method<&AudioPlayer::SetVolume>(*this), this,
                    {std::move(completion), duration, from < 0 ? GetVolume() : from, to});
}

void AudioPlayer::OnFrame() {
  bool isPlaying = IsPlaying();
  if (m_PlaybackCompleteEnabled && !isPlaying && !GetSource().IsPaused()) {
    // Cleared before the call, because a listener may play an unpooled player again, which sets it
    // for the new sound.
    m_PlaybackCompleteEnabled = false;
    OnPlaybackComplete();
  }
  // A loop would never end.
  if (m_HasHome && !m_Home && (!isPlaying || GetSource().IsLoop())) Destroy(&GetSceneObject());
}

void AudioPlayer::OnPlaybackComplete() {
  // The listener may give the player back itself, and somebody else may have it already.
  AudioPlayerRef self(this);
  m_PlaybackCompleteDelegate(this);
  if (self) Cleanup();
}

void AudioPlayer::Cleanup() {
  StopAllTasks();
  // It stays on its object, ready for another Play; only its tasks, such as a fade, have ended.
  if (m_DontPool) return;
  if (AudioManager* manager = AudioManager::GetInstance())
    manager->PoolAudioPlayer(this);
  else
    Destroy(&GetSceneObject());
}

// Undoes what a borrower may have set, so that the next clip does not start looped, panned or at
// another pitch.
void AudioPlayer::ResetAudioSource() {
  Stop();
  AudioSource& source = GetSource();
  source.SetClip(nullptr);
  source.SetPlayOnEnable(false);
  source.SetOutlivesScene(false);
  source.SetLoop(false);
  source.SetPan(0);
  source.SetPitch(1);
  source.SetVolume(1);
}

}  // namespace KippoAudio

ENGINE_CLASS(KippoAudio::AudioPlayer)
