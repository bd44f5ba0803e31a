/*
 * Follows one player at a time with a task that sets its volume in each frame until the sound
 * ends. The volume comes from the sideways distance to the camera, put through the curve.
 */
#include "playsets/quendle/audio/ProximityVolume.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Quendle::Audio {

void ProximityVolume::Declare(ClassBuilder& c) {
  c.Field("AudioOnEnable", &ProximityVolume::m_AudioOnEnable);
  c.Field("Camera", &ProximityVolume::m_Camera);
  c.Field("RolloffCurve", &ProximityVolume::m_RolloffCurve);
}

void ProximityVolume::OnEnable() {
  if (!m_AudioOnEnable) return;
  // The sound may have started before this was enabled, and its event would then be missed. With
  // no player, the task ends at once.
  OnPlay(m_AudioOnEnable->GetAudioPlayer());
  Subscribe<&AudioOnEnable::OnPlay, &ProximityVolume::OnPlay>(m_AudioOnEnable);
}

// A player that stayed remembered would keep the next one from being taken.
void ProximityVolume::OnDisable() {
  StopAllTasks();
  m_AudioPlayer = nullptr;
}

void ProximityVolume::OnPlay(KippoAudio::AudioPlayerRef player) {
  // While one player is followed, another is not taken.
  if (m_AudioPlayer) return;
  StopAllTasks();
  m_AudioPlayer = player;
  StartTask(UpdateAudioAsync());
}

FrameTask ProximityVolume::UpdateAudioAsync() {
  while (m_AudioPlayer && m_AudioPlayer->IsPlaying()) {
    m_AudioPlayer->SetVolume(GetVolume());
    co_await NextFrame();
  }
  m_AudioPlayer = nullptr;
}

float ProximityVolume::GetVolume() {
  if (!m_Camera) m_Camera = Camera::GetMain();
  if (!m_Camera) return 0;
  const float width = m_Camera->ViewportToScene({1, 0, 0}).X - m_Camera->ViewportToScene({0, 0, 0}).X;
  const float distance = std::abs(GetTransform().GetPosition().X - m_Camera->GetTransform().GetPosition().X);
  // In a view 10 units wide, a distance of 3 gives 3 / 6 = 0.5 on the curve, and one of 6 gives 1.
  return Clamp01(m_RolloffCurve.Evaluate(distance / (width / 2 + 1)));
}

}  // namespace Quendle::Audio

ENGINE_CLASS(Quendle::Audio::ProximityVolume)
