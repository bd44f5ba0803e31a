#pragma once

#include "engine/physics/joints/Joint.h"

namespace Engine {

// Lets its body slide along a line through the connected anchor, without turning. With a frequency, a spring
// draws it back to that anchor: the suspension of an axle.
class SliderJoint final : public Joint {
 public:
  static void Declare(ClassBuilder& c);

  // The direction of the line, in the connected body's space: 90 is upwards.
  void SetAngle(float degrees);
  // How far the own anchor may go in that direction, in scene units. Either may be infinite.
  void SetLimits(JointLimits limits);

 private:
  void Join(const End& own, const End& connected) override;
  void Tune() override;
  void Forget() override;

  float m_Angle = 0;
  std::optional<JointLimits> m_Limits;
  // As those of a SpringJoint.
  float m_Frequency = 0, m_Damping = 0;
  // The turn between the bodies when they were first joined, in radians.
  std::optional<float> m_FoundTurn;
  b2DistanceJoint* m_Spring = nullptr;
};

}  // namespace Engine
