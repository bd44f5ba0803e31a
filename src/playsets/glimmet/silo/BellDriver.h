#pragma once

#include "playset/core/grabbing/PassiveTouchSensor.h"
#include "playset/core/motion/Moveable.h"
#include "playset/core/rotation/Pendulum.h"
#include "playset/core/spots/ISpotDriver.h"

namespace Glimmet::Spots::Silo {

// A bell and its mallet, two pendulums on one pivot. It rings once each time that the mallet meets its wall,
// as loudly as they meet. A touch pushes it on along its swing, and it lags behind when its base is moved.
class BellDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  KippoPlayset::Core::Rotatable& GetBell() const { return *m_Body->GetRotatable(); }
  void ApplyTapForce();
  void OnAccelerate(KippoPlayset::Core::Moveable&, Engine::Vector2 acceleration) {
    GetBell().ApplyForce(-acceleration);
  }
  void PlayAudio(float strikeForce) const;

  Engine::Ref<KippoPlayset::Core::Pendulum> m_Body, m_Mallet;
  // Degrees between the two at which they touch.
  float m_StrikeAngle = 20;
  // The share of their difference in speed with which the mallet comes back.
  float m_StrikeBounce = 0.5f;
  float m_TapForce = 0;
  Engine::Ref<Engine::SceneObject> m_StrikeAudio;
  // Volume for each radian per step of that difference, up to the authored one; and see
  // AudioUtil::GetRolloff.
  float m_AudioScale = 1, m_AudioFalloffDist = 5;
  Engine::OnSelf<KippoPlayset::Core::Moveable> m_Moveable{this};
  Engine::OnSelf<KippoPlayset::Core::PassiveTouchSensor> m_Sensor{this};

  // Remembered, because the angle that was set at the wall may read back a rounding error short of it.
  bool m_IsStriking = false;
};

}  // namespace Glimmet::Spots::Silo
