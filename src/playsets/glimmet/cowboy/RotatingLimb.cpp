/*
 * Turns a pumped speed into the swing of a limb by way of a table. UpdateSpeed picks a row and
 * eases the target wave's amplitude and the limb's follow speed towards it. Whenever the target
 * rotates, OnDidRotate uses that follow speed to draw the spring's rest angle after it.
 */
#include "playsets/glimmet/cowboy/RotatingLimb.h"

#include "engine/core/Fields.h"

using namespace Engine;
using namespace KippoPlayset::Core;

namespace Glimmet::Spots::CowboyGrolle {

void RotatingLimb::SpeedSetting::Declare(ClassBuilder& c) {
  c.Field("PumpSpeed", &SpeedSetting::PumpSpeed);
  c.Field("FollowSpeed", &SpeedSetting::FollowSpeed);
  c.Field("Amplitude", &SpeedSetting::Amplitude);
}

void RotatingLimb::Declare(ClassBuilder& c) {
  c.Field("FollowTarget", &RotatingLimb::m_FollowTarget);
  c.Field("RotationSpring", &RotatingLimb::m_RotationSpring);
  c.Field("Smoothness", &RotatingLimb::m_Smoothness);
  c.Field("SpeedSettings", &RotatingLimb::m_SpeedSettings);
}

void RotatingLimb::OnEnable() {
  // UpdateSpeed relies on this order: it takes the front row as the lowest and lets the last row
  // that fits win.
  std::ranges::sort(m_SpeedSettings, {}, &SpeedSetting::PumpSpeed);
  if (m_FollowTarget)
    Subscribe<&Rotatable::OnDidRotate, &RotatingLimb::OnDidRotate>(m_FollowTarget->GetRotatable());
}

void RotatingLimb::UpdateSpeed(float speed) {
  if (m_SpeedSettings.empty()) return;
  // Starts with an amplitude of 0, which stays unless the speed exceeds the first row's. With rows
  // at 1 and 3, a speed of 1 gives no swing, 2 gives the first row and 3 the second.
  SpeedSetting setting{.FollowSpeed = m_SpeedSettings.front().FollowSpeed};
  if (speed > m_SpeedSettings.front().PumpSpeed)
    for (const SpeedSetting& row : m_SpeedSettings)
      if (row.PumpSpeed <= speed) setting = row;
  // With a smoothness of 0.9, a follow speed of 0 heading for 1 gets to 0.1, while an amplitude of
  // 0 heading for 10 gets to 9.
  m_FollowSpeed = Lerp(setting.FollowSpeed, m_FollowSpeed, m_Smoothness);
  float& amplitude = m_FollowTarget->GetWave().Amplitude;
  amplitude = Lerp(amplitude, setting.Amplitude, m_Smoothness);
}

void RotatingLimb::OnDidRotate(Rotatable& target) {
  // A rest angle of 10, a target at 30 and a follow speed of 0.25 give 15.
  if (m_RotationSpring)
    m_RotationSpring->SetRestAngle(
        Lerp(m_RotationSpring->GetRestAngle(), target.GetDegrees(), m_FollowSpeed));
}

}  // namespace Glimmet::Spots::CowboyGrolle

ENGINE_CLASS(Glimmet::Spots::CowboyGrolle::RotatingLimb)
