/*
 * Blends a light and a heavy sound by the strength of a force. ApplyForce sets m_Target, resets
 * m_Progress and starts both players, and OnFrame then moves their volume and pitch from these two
 * values.
 */
#include "playsets/glimmet/audio/BouncyAudioOnForce.h"

#include "engine/frame/Clock.h"

using namespace Engine;

namespace Glimmet::Audio {

void BouncyAudioOnForce::Declare(ClassBuilder& c) {
  ViewRolloffAudio::Declare(c);
  c.Field("LightAudio", &BouncyAudioOnForce::m_LightAudio);
  c.Field("HeavyAudio", &BouncyAudioOnForce::m_HeavyAudio);
  c.Field("WeightRange", &BouncyAudioOnForce::m_WeightRange);
  c.Field("VolumeRange", &BouncyAudioOnForce::m_VolumeRange);
  c.Field("PitchRange", &BouncyAudioOnForce::m_PitchRange);
  c.Field("PitchCurve", &BouncyAudioOnForce::m_PitchCurve);
}

void BouncyAudioOnForce::ApplyForce(Vector2 force) {
  if (!m_LightAudio || !m_HeavyAudio) return;
  // With a WeightRange of 2 to 6, a force of length 3 gives 0.25, so the light sound starts at
  // 0.75 of the rolloff volume and the heavy one at 0.25.
  m_Target = InverseLerp(m_WeightRange.X, m_WeightRange.Y, force.Length());
  m_Progress = 0;
  const float rolloff = GetRolloffVolume();
  m_LightPlayer.Play(m_LightAudio.Get(), rolloff * (1 - m_Target));
  m_HeavyPlayer.Play(m_HeavyAudio.Get(), rolloff * m_Target);
}

void BouncyAudioOnForce::OnFrame() {
  Adjust(m_LightPlayer, 1 - m_Target);
  Adjust(m_HeavyPlayer, m_Target);
}

void BouncyAudioOnForce::Adjust(const KeptPlayer& kept, float share) {
  KippoAudio::AudioPlayer* player = kept.GetPlaying();
  if (!player) return;
  // Both players add to the same sum, so it grows by two frame steps a frame while both play.
  m_Progress += Time::GetFrameStep();
  player->SetVolume(GetRolloffVolume() * Lerp(m_VolumeRange.X, m_VolumeRange.Y, share));
  const float pitch =
      LerpUnclamped(m_PitchRange.X, m_PitchRange.Y, m_Target * m_PitchCurve.Evaluate(m_Progress));
  // Progress is also the share of the gap to close: at 0.1 the pitch moves a tenth of the way.
  player->GetSource().SetPitch(Lerp(player->GetSource().GetPitch(), pitch, m_Progress));
}

void BouncyAudioOnForce::OnDestroy() {
  m_LightPlayer.Release();
  m_HeavyPlayer.Release();
}

}  // namespace Glimmet::Audio

ENGINE_CLASS(Glimmet::Audio::BouncyAudioOnForce)
