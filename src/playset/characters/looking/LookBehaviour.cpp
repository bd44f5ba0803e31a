/*
 * Works out in each update how far and which way the target lies, as a vector of length 0 to 1,
 * and drives both the head spring and the eyes from it. The expression is not part of that: it is
 * chosen on activation and whenever the target is set. The FaceBehaviour on the same object must
 * exist, as it is used without a check.
 */
#include "playset/characters/looking/LookBehaviour.h"

#include "engine/core/Fields.h"
#include "playset/characters/behaviours/RigBehaviourMessage.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

void LookBehaviour::Declare(ClassBuilder& c) {
  c.Field("HungryExpression", &LookBehaviour::m_HungryExpression);
  c.Field("LookingExpression", &LookBehaviour::m_LookingExpression);
  c.Field("HeadSpring", &LookBehaviour::m_HeadSpring);
  c.Field("HeadSocket", &LookBehaviour::m_HeadSocket);
  c.Field("HeadAngleLimit", &LookBehaviour::m_HeadAngleLimit);
  c.Field("HeadAngleResponse", &LookBehaviour::m_HeadAngleResponse);
  c.Field("MaxLookDistance", &LookBehaviour::m_MaxLookDistance);
  c.Field("Target", &LookBehaviour::m_Target);
  c.Field("FaceBehaviour", &LookBehaviour::m_FaceBehaviour);
}

void LookBehaviour::SetTarget(Looking::ILookTarget* target) {
  m_Target = target;
  UpdateFaceExpression();
}

void LookBehaviour::UpdateFaceExpression() {
  const auto& expression =
      LookTargetFocusMessage::IsTargetEdible(GetTarget()) ? m_HungryExpression : m_LookingExpression;
  // An expression that is not set leaves the face with the one it has.
  if (expression) m_FaceBehaviour->SetExpression(expression.Get());
}

void LookBehaviour::Deactivate() {
  // Only the rest angle goes back to 0. The head itself is not turned here; that is left to the
  // spring.
  if (m_HeadSpring) m_HeadSpring->SetRestAngle(0);
}

void LookBehaviour::UpdateBehaviour() {
  const Face* face = m_FaceBehaviour->GetFace();
  if (!face) return;
  Vector2 lookVector = CalculateLookVector(*face);
  UpdateHeadAngle(lookVector);
  for (Eye& eye : face->GetEyes()) eye.ApplyLookVector(lookVector);
}

Vector2 LookBehaviour::CalculateLookVector(const Face& face) const {
  // What was eaten lies in its pool, where there is nothing to see.
  if (!Ask<&Component::IsActiveAndEnabled>(m_Target) || m_MaxLookDistance <= 0) return {};
  // With a maximum distance of 4, a target 2 to the right gives (0.5, 0), and one 10 to the right
  // gives (1, 0).
  return (m_Target->GetPosition() - face.GetPosition()).ClampedToLength(m_MaxLookDistance) /
         m_MaxLookDistance;
}

float LookBehaviour::CalculateTargetHeadAngle(Vector2 lookVector) const {
  // Eases from 0 to 1 with a flat start and end, so that the tilt does not set in abruptly: a
  // length of 0.25 gives about 0.15, and 0.5 gives 0.5.
  float farness = (1 - std::cos(Pi * lookVector.Length())) / 2;
  float freedom = std::ldexp(1.0f, -Ask<&Sockets::Socket::GetNestedChildCount>(m_HeadSocket));
  // The doubled angle makes the tilt greatest on the diagonals and zero straight to the side, up
  // or down. Up right and down left tilt one way, the other two diagonals the other way. With a
  // limit of 20, a far target up right and one nested piece, the result is 20 * 0.5 = 10.
  return farness * freedom * m_HeadAngleLimit * std::sin(2 * std::atan2(lookVector.Y, lookVector.X));
}

void LookBehaviour::UpdateHeadAngle(Vector2 lookVector) {
  if (!m_HeadSpring) return;
  // Head and rest angle move together, so that the spring only adds the swing.
  float turn = m_HeadAngleResponse * (CalculateTargetHeadAngle(lookVector) - m_HeadSpring->GetRestAngle());
  // At a response of 0.2 and a target angle of 10, the rest angle goes from 0 to 2, then to 3.6,
  // ever more slowly.
  m_HeadSpring->SetRestAngle(m_HeadSpring->GetRestAngle() + turn);
  if (Core::Rotatable* head = m_HeadSpring->GetRotatable()) head->SetDegrees(head->GetDegrees() + turn);
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::LookBehaviour)
