/*
 * Works out how loud an object is from its sideways distance to the camera, and keeps one player
 * for reuse.
 */
#include "playsets/glimmet/audio/ViewRolloffAudio.h"

#include "engine/scene/Transform.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace Glimmet::Audio {

void ViewRolloffAudio::Declare(ClassBuilder& c) {
  c.Field("Camera", &ViewRolloffAudio::m_Camera);
  c.Field("DistanceRolloffCurve", &ViewRolloffAudio::m_DistanceRolloffCurve);
}

float ViewRolloffAudio::GetRolloffVolume() const {
  const Camera* camera = m_Camera ? m_Camera.Get() : Camera::GetMain();
  // Without any camera the sound is silent.
  if (!camera) return 0;
  const float distance = std::abs(GetTransform().GetPosition().X - camera->GetTransform().GetPosition().X);
  // If the view spans x from -8 to 8, this is 8, and an object 9 units from the camera is looked
  // up at 9 / (8 + 1) = 1.
  const float halfWidth = (camera->ViewportToScene({1, 0, 0}).X - camera->ViewportToScene({0, 0, 0}).X) / 2;
  return Clamp01(m_DistanceRolloffCurve.Evaluate(distance / (halfWidth + 1)));
}

void KeptPlayer::Play(SceneObject* audio, float volume) {
  // Once a player exists, the audio argument is ignored. If none could be made, the next call
  // tries again.
  if (m_Player)
    m_Player->Play();
  else
    m_Player = KippoPlayset::Audio::AudioUtil::PlayAudio(audio);
  if (m_Player) m_Player->SetVolume(volume);
}

KippoAudio::AudioPlayer* KeptPlayer::GetPlaying() const {
  return m_Player && m_Player->IsPlaying() ? m_Player.Get() : nullptr;
}

void KeptPlayer::Release() {
  if (m_Player) m_Player->Stop();
  m_Player = nullptr;
}

}  // namespace Glimmet::Audio
