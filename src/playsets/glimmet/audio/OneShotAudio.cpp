/*
 * Plays single sounds, softened by the distance of a moveable. OneShotAudio asks for its sound on
 * enabling if it is armed, AudioOnForce when a fitting force arrives, and both end in
 * OneShot::PlayAudio.
 */
#include "playsets/glimmet/audio/OneShotAudio.h"

#include "playset/core/audio/AudioGate.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace Glimmet::Audio {

void OneShot::Declare(ClassBuilder& c) {
  c.Field("Audio", &OneShot::m_Audio);
  c.Field("Moveable", &OneShot::m_Moveable);
  c.Field("RolloffDistance", &OneShot::m_RolloffDistance);
  c.Field("RolloffOrigin", &OneShot::m_RolloffOrigin);
  c.Method("PlayAudio", &OneShot::PlayAudio);
}

void OneShot::PlayAudio() {
  using namespace KippoPlayset::Audio;
  // A request made while the gate is closed is dropped, not played later.
  if (!AudioGate::IsOpen()) return;
  AudioUtil::PlayAudio(m_Audio.Get(), m_Moveable ? AudioUtil::GetRolloff(m_Moveable->GetPosition().X,
                                                                         m_RolloffOrigin.X, m_RolloffDistance)
                                                 : 1);
}

void OneShotAudio::Declare(ClassBuilder& c) {
  OneShot::Declare(c);
  c.Field("PlayOnEnable", &OneShotAudio::m_PlayOnEnable);
}

void OneShotAudio::PlayOnEnable() {
  // Disarms even if the gate then swallows the sound, so another disabling or SetArmed is needed
  // before it can play here again.
  if (std::exchange(m_IsArmed, false)) PlayAudio();
}

void OneShotAudio::OnEnable() {
  if (m_PlayOnEnable) PlayOnEnable();
}

void AudioOnForce::Declare(ClassBuilder& c) {
  OneShot::Declare(c);
  c.Field("Direction", &AudioOnForce::m_Direction);
  c.Field("IgnoreDirection", &AudioOnForce::m_IgnoreDirection);
}

void AudioOnForce::ApplyForce(Vector2 force) {
  // Only a positive part along the direction counts: for a direction vector of (0, 1), a force of
  // (3, 1) plays and (3, 0) does not.
  if (m_IgnoreDirection || Vector2::Dot(force, Effects::ForceUtil::GetForceVector(m_Direction)) > 0)
    PlayAudio();
}

}  // namespace Glimmet::Audio

ENGINE_CLASS(Glimmet::Audio::OneShotAudio)
ENGINE_CLASS(Glimmet::Audio::AudioOnForce)
