/*
 * Fades a clip in and out through an AudioPlayer. Start and stop each replace the waiting task
 * with a new one, which sits out its delay before it acts. FadeIn fills m_AudioPlayer and FadeOut
 * works on it, so a stop before any playback only calls off the start.
 */
#include "playsets/kestrow/common/audio/SceneAudio.h"

#include "audio/AudioManager.h"
#include "engine/core/Fields.h"

using namespace Engine;
using namespace KippoAudio;

namespace Kestrow::Audio {

void SceneAudio::Declare(ClassBuilder& c) {
  c.Field("AudioClip", &SceneAudio::m_AudioClip);
  c.Field("DelayIn", &SceneAudio::m_DelayIn);
  c.Field("DelayOut", &SceneAudio::m_DelayOut);
  c.Field("FadeInDuration", &SceneAudio::m_FadeInDuration);
  c.Field("FadeOutDuration", &SceneAudio::m_FadeOutDuration);
  c.Field("Loop", &SceneAudio::m_Loop);
  c.Field("PlayOnStart", &SceneAudio::m_PlayOnStart);
  c.Field("Volume", &SceneAudio::m_Volume);
}

void SceneAudio::OnStart() {
  if (m_PlayOnStart) StartPlayback();
}

void SceneAudio::StartPlayback() {
  StopAllTasks();
  StartTask(FadeIn());
}

void SceneAudio::StopPlayback() {
  StopAllTasks();
  StartTask(FadeOut());
}

FrameTask SceneAudio::FadeIn() {
  co_await Seconds(m_DelayIn);
  AudioManager* manager = AudioManager::GetInstance();
  // Checked after the delay, as things may have changed meanwhile. A player that is already held
  // bars a second one.
  if (!m_AudioClip || m_AudioPlayer || !manager) co_return;

  m_AudioPlayer = manager->Play(m_AudioClip.Get(), &GetSceneObject());
  m_AudioPlayer->SetDontPool(true);
  m_AudioPlayer->GetSource().SetLoop(m_Loop);
  // Silent before the fade begins, so that the clip is not heard at full volume first.
  m_AudioPlayer->SetVolume(0);
  m_AudioPlayer->FadeVolume(0, m_Volume, m_FadeInDuration);
}

FrameTask SceneAudio::FadeOut() {
  co_await Seconds(m_DelayOut);
  if (!m_AudioPlayer || !m_AudioPlayer->IsPlaying()) co_return;
  // The callback captures nothing and uses the player it is given, so it does not depend on this
  // component still being there.
  m_AudioPlayer->FadeVolume(-1, 0, m_FadeOutDuration, [](AudioPlayer* player) { player->Stop(); });
}

}  // namespace Kestrow::Audio

ENGINE_CLASS(Kestrow::Audio::SceneAudio)
