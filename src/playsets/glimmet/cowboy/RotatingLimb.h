#pragma once

#include "playset/core/rotation/Rotatable.h"
#include "playset/core/rotation/RotationSpring.h"
#include "playset/scene/periodic/PeriodicRotationDriver.h"

namespace Glimmet::Spots::CowboyGrolle {

// A limb whose spring chases the swing of a periodic rotation. The pumped speed sets how wide that swings,
// and how closely the limb follows.
class RotatingLimb final : public Engine::Component {
 public:
  // A row of the table, which holds from its PumpSpeed on.
  struct SpeedSetting {
    static void Declare(Engine::ClassBuilder& c);

    float PumpSpeed = 0, FollowSpeed = 0;
    // In degrees.
    float Amplitude = 0;
  };

  static void Declare(Engine::ClassBuilder& c);

  // One step. Up to the speed of the first row it does not swing.
  void UpdateSpeed(float speed);

  void OnEnable() override;

 private:
  void OnDidRotate(KippoPlayset::Core::Rotatable& target);

  Engine::Ref<KippoPlayset::Spots::PeriodicMotion::RotationMotion> m_FollowTarget;
  Engine::OnSelf<KippoPlayset::Core::RotationSpring> m_RotationSpring{this};
  // The share that a step keeps of the follow speed, but the share of the gap that it closes of the
  // amplitude.
  float m_Smoothness = 0;
  std::vector<SpeedSetting> m_SpeedSettings;
  // The share of the gap to the target's angle that the rest angle closes in a step.
  float m_FollowSpeed = 0;
};

}  // namespace Glimmet::Spots::CowboyGrolle
