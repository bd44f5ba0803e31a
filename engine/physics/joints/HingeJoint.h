#pragma once

#include "engine/physics/joints/Joint.h"

class b2RevoluteJoint;

namespace Engine {

struct HingeMotor {
  static void Declare(ClassBuilder& c);
  // Degrees a second.
  float Speed = 0;
  float MaxTorque = 1000;
};

// Lets its body turn about the anchor: a wheel on its axle, a lid on its case. Its speeds and limits count
// CLOCKWISE, against the connected body: a positive speed rolls a wheel to the right, and a lid that opens
// from an angle of 0 to one of 120 has the limits -120 and 0.
class HingeJoint final : public Joint {
 public:
  static void Declare(ClassBuilder& c);

  HingeMotor GetMotor() const { return m_Motor; }
  void SetMotor(HingeMotor motor) { m_Motor = motor; }
  bool IsMotorOn() const { return m_IsMotorOn; }
  void SetMotorOn(bool isOn) { m_IsMotorOn = isOn; }
  // None lets it go round.
  const std::optional<JointLimits>& GetLimits() const { return m_Limits; }
  // How fast it turns now.
  float GetSpeed() const;

 private:
  void Join(const End& own, const End& connected) override;
  void Tune() override;

  HingeMotor m_Motor;
  bool m_IsMotorOn = false;
  std::optional<JointLimits> m_Limits;
  b2RevoluteJoint* m_Hinge = nullptr;
};

}  // namespace Engine
