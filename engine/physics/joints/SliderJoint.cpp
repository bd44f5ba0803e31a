/*
 * Turns the slider's settings into a Box2D prismatic joint and, with a frequency above 0, a spring
 * along the same line. Join() reads angle and limits only when it builds, so their setters release
 * the joint to have it built anew, while Tune() passes frequency and damping to the spring that is
 * there.
 */
#include "engine/physics/joints/SliderJoint.h"

#include "engine/core/Fields.h"
#include "engine/physics/Affine2D.h"
#include "engine/physics/simulation/Box2D.h"

namespace Engine {

void SliderJoint::Declare(ClassBuilder& c) {
  Joint::Declare(c);
  c.Field("Angle", &SliderJoint::m_Angle);
  c.Field("Limits", &SliderJoint::m_Limits);
  c.Field("Frequency", &SliderJoint::m_Frequency);
  c.Field("Damping", &SliderJoint::m_Damping);
}

void SliderJoint::SetAngle(float degrees) {
  m_Angle = degrees;
  Release();
}

void SliderJoint::SetLimits(JointLimits limits) {
  m_Limits = limits;
  Release();
}

void SliderJoint::Forget() {
  Joint::Forget();
  m_FoundTurn.reset();
}

void SliderJoint::Join(const End& own, const End& connected) {
  constexpr float SpringLength = 20;
  Vector2 direction = Affine2D::Rotation(m_Angle).X;
  // Example: joined first at a turn of 0.1, the body now stands at 6.4. The remainder of 6.3 is
  // about 0.017, so the reference becomes 6.383, which is 0.1 plus one whole turn, and the joint
  // does not unwind it.
  float turn = own.Body->GetAngle() - connected.Body->GetAngle();
  if (!m_FoundTurn) m_FoundTurn = turn;
  b2PrismaticJointDef slider;
  slider.localAnchorA = ToBox2D(connected.Anchor);
  slider.localAnchorB = ToBox2D(own.Anchor);
  slider.localAxisA = ToBox2D(direction);
  // Whole turns do not count.
  slider.referenceAngle = turn - std::remainder(turn - *m_FoundTurn, 2 * Pi);
  if (m_Limits) {
    slider.enableLimit = true;
    // Infinite limits become finite here. The upper one is clamped from the lower one on, so
    // limits of 5 and 2 become 5 and 5 and never reach Box2D in the wrong order.
    slider.lowerTranslation = std::clamp(m_Limits->Lower, -Endless, Endless);
    slider.upperTranslation = std::clamp(m_Limits->Upper, slider.lowerTranslation, Endless);
  }
  // The connected body goes in as A, since Box2D takes the axis in A's space and counts the
  // translation of B along it.
  Add(slider, connected, own);
  // Box2D's slider has no spring. This one is fixed far up the line, so that it always acts along it.
  if (m_Frequency > 0)
    m_Spring =
        &AddLink({connected.Body, connected.Anchor + direction * SpringLength}, own, SpringLength, true);
}

void SliderJoint::Tune() {
  if (m_Frequency > 0) TuneSpring(*m_Spring, m_Frequency, m_Damping);
}

}  // namespace Engine

ENGINE_CLASS(Engine::SliderJoint)
