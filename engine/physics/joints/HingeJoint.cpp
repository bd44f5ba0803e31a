/*
 * Joins two bodies with a Box2D revolute joint. Join sets the anchors and limits when the joint is
 * built, while Tune carries over the motor on later updates too, so a motor change needs no new
 * joint.
 */
#include "engine/physics/joints/HingeJoint.h"

#include "engine/physics/RigidBody.h"
#include "engine/physics/simulation/Box2D.h"

namespace Engine {

void HingeMotor::Declare(ClassBuilder& c) {
  c.Field("Speed", &HingeMotor::Speed);
  c.Field("MaxTorque", &HingeMotor::MaxTorque);
}

void HingeJoint::Declare(ClassBuilder& c) {
  Joint::Declare(c);
  c.Field("Motor", &HingeJoint::m_Motor);
  c.Field("IsMotorOn", &HingeJoint::m_IsMotorOn);
  c.Field("Limits", &HingeJoint::m_Limits);
}

float HingeJoint::GetSpeed() const {
  auto speedOf = [](const RigidBody* body) { return body ? body->GetAngularVelocity() : 0; };
  // Connected minus own makes clockwise positive: a wheel turning at -90 on a body at rest reads
  // 90. A missing body counts as still.
  return speedOf(GetConnectedBody()) - speedOf(GetComponent<RigidBody>());
}

void HingeJoint::Join(const End& own, const End& connected) {
  b2RevoluteJointDef hinge;
  hinge.localAnchorA = ToBox2D(own.Anchor);
  hinge.localAnchorB = ToBox2D(connected.Anchor);
  if (m_Limits) {
    hinge.enableLimit = true;
    hinge.lowerAngle = std::min(m_Limits->Lower, m_Limits->Upper) * DegreesToRadians;
    hinge.upperAngle = std::max(m_Limits->Lower, m_Limits->Upper) * DegreesToRadians;
    // Whole turns do not count.
    float fromMiddle =
        connected.Body->GetAngle() - own.Body->GetAngle() - (hinge.lowerAngle + hinge.upperAngle) / 2;
    // With limits of 0 and 90 degrees and a difference of 750, (750 - 45) / 360 rounds to 2;
    // taking off 720 leaves 30, within the limits.
    hinge.referenceAngle = 2 * Pi * std::round(fromMiddle / (2 * Pi));
  }
  m_Hinge = &static_cast<b2RevoluteJoint&>(Add(hinge, own, connected));
}

void HingeJoint::Tune() {
  // Each of these wakes the bodies only if it changes something.
  bool isOn = m_IsMotorOn && std::isfinite(m_Motor.Speed) && m_Motor.MaxTorque >= 0;
  m_Hinge->EnableMotor(isOn);
  if (!isOn) return;
  m_Hinge->SetMotorSpeed(m_Motor.Speed * DegreesToRadians);
  m_Hinge->SetMaxMotorTorque(m_Motor.MaxTorque);
}

}  // namespace Engine

ENGINE_CLASS(Engine::HingeJoint)
