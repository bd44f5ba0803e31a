/*
 * Lets a bell and its mallet swing as separate pendulums and then settles their contact. When the
 * angle between them reaches the limit, the mallet is put back to it and bounces, and the first
 * step of a contact also rings. Taps and motion of the base act on the bell alone, and reach the
 * mallet through that contact.
 */
#include "playsets/glimmet/silo/BellDriver.h"

#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/spots/SpotManager.h"
#include "utils/math/MathUtil.h"

using namespace Engine;
using namespace KippoPlayset;

namespace Glimmet::Spots::Silo {

using KippoUtils::MathUtil;

void BellDriver::Declare(ClassBuilder& c) {
  c.Field("Body", &BellDriver::m_Body);
  c.Field("Mallet", &BellDriver::m_Mallet);
  c.Field("StrikeAngle", &BellDriver::m_StrikeAngle);
  c.Field("StrikeBounce", &BellDriver::m_StrikeBounce);
  c.Field("TapForce", &BellDriver::m_TapForce);
  c.Field("StrikeAudio", &BellDriver::m_StrikeAudio);
  c.Field("AudioScale", &BellDriver::m_AudioScale);
  c.Field("AudioFalloffDist", &BellDriver::m_AudioFalloffDist);
  c.Field("Moveable", &BellDriver::m_Moveable);
  c.Field("Sensor", &BellDriver::m_Sensor);
}

void BellDriver::OnEnable() {
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  Subscribe<&Core::Moveable::OnDidAccelerate, &BellDriver::OnAccelerate>(m_Moveable);
  Subscribe<&Core::PassiveTouchSensor::OnTrigger, &BellDriver::ApplyTapForce>(m_Sensor);
}

void BellDriver::UpdateDriver() {
  m_Body->ApplyPendulum();
  m_Mallet->ApplyPendulum();
  Core::Rotatable &bell = GetBell(), &mallet = *m_Mallet->GetRotatable();
  float angle = MathUtil::WrappedAngle(mallet.GetDegrees() - bell.GetDegrees());
  bool wasStriking = std::exchange(m_IsStriking, std::abs(angle) >= m_StrikeAngle);
  if (!m_IsStriking) return;

  // Has to be read before the mallet's speed is overwritten. With the bell at 0.01 and the mallet
  // at 0.05 it is -0.04, so a bounce of 0.5 sends the mallet off at 0.01 - 0.02 = -0.01. While the
  // contact lasts, the mallet just moves along with the bell.
  float force = MathUtil::WrappedPeriodic(bell.GetAngularVelocity() - mallet.GetAngularVelocity(), 2 * Pi);
  mallet.SetDegrees(bell.GetDegrees() + Sign(angle) * m_StrikeAngle);
  mallet.SetAngularVelocity(bell.GetAngularVelocity() + (wasStriking ? 0 : force * m_StrikeBounce));
  if (!wasStriking) PlayAudio(force);
}

// The force is at right angles to the radius: for a bell that hangs along {0, -1} it points along
// {1, 0} in a positive turn.
void BellDriver::ApplyTapForce() {
  Vector2 radial = GetBell().GetRadialVector();
  GetBell().ApplyForce(Vector2(-radial.Y, radial.X) * Sign(GetBell().GetAngularVelocity()) * m_TapForce);
}

void BellDriver::PlayAudio(float strikeForce) const {
  namespace AudioUtil = KippoPlayset::Audio::AudioUtil;
  const Camera* camera = Camera::GetMain();
  float rolloff = AudioUtil::GetRolloff(
      GetBell().GetPosition().X, camera ? camera->GetTransform().GetPosition().X : 0, m_AudioFalloffDist);
  // Clamped before the rolloff, so that a hard strike far away stays quiet: 1.5 at a rolloff of
  // 0.4 gives 0.4, not 0.6.
  AudioUtil::PlayAudio(m_StrikeAudio.Get(), Clamp01(std::abs(strikeForce) * m_AudioScale) * rolloff);
}

}  // namespace Glimmet::Spots::Silo

ENGINE_CLASS(Glimmet::Spots::Silo::BellDriver)
