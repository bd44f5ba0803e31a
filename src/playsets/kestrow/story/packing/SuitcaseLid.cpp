/*
 * Moves the lid by a hinge motor or by a finger, and lets neither work against the other. After
 * Tazzle has come in, the motor opens it; the fixed step watches the angle, stops the motor at the
 * limit it was driving to, and from the first full opening on lets touches through. A touch stops
 * the motor and remembers its direction, which a tap then reverses. The fixed step also packs what
 * is in the opening as soon as the lid leans over it.
 */
#include "playsets/kestrow/story/packing/SuitcaseLid.h"

#include "audio/AudioSet.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "playsets/kestrow/story/packing/PackingExitButton.h"
#include "playsets/kestrow/story/packing/PackingSceneController.h"
#include "playsets/kestrow/story/packing/Suitcase.h"

using namespace Engine;
using KippoTouch::Touch;

namespace Kestrow::Packing {

namespace {

// In degrees. The simulation may stop a hair before a limit.
constexpr float LimitTolerance = 0.1f;
// It must open so many degrees before it clicks again.
constexpr float ClickAngle = 3;

}  // namespace

void SuitcaseLid::Declare(ClassBuilder& c) {
  RigidbodyDrag2D::Declare(c);
  c.Field("MaxPullDistance", &SuitcaseLid::m_MaxPullDistance);
  // For plays to read.
  c.Field("FirstOpenComplete", &SuitcaseLid::m_FirstOpenComplete);
}

float SuitcaseLid::GetRotation() const { return GetTransform().GetAngle(); }

bool SuitcaseLid::IsFullyClosed() const {
  // Angles wrap around: a lid pressed half a degree past 0 reads 359.5, which the second test
  // counts as shut.
  return GetRotation() <= m_HingeJoint->GetLimits().value().Upper + LimitTolerance || GetRotation() > 270;
}

bool SuitcaseLid::IsFullyOpen() const {
  // The lower limit is the opening angle with its sign turned: with -120, the lid is open from
  // 119.9 on. Below 270 keeps out a shut lid that has wrapped around.
  return GetRotation() >= std::abs(m_HingeJoint->GetLimits().value().Lower) - LimitTolerance &&
         GetRotation() < 270;
}

bool SuitcaseLid::IsPartiallyClosed() const { return GetRotation() < 90 || GetRotation() > 270; }

// StartSwing overwrites the motor's speed with either sign, so the original is kept to derive both
// from.
void SuitcaseLid::OnCreate() { m_BaseMotor = m_HingeJoint->GetMotor(); }

void SuitcaseLid::OnStart() {
  m_LidThickness = InChildren<MeshRenderer>(this)->GetMesh()->GetBounds().Size().Y;
  StartTask(OpenWhenTazzleIsIn());
}

FrameTask SuitcaseLid::OpenWhenTazzleIsIn() {
  InParents<PackingSceneController> scene{this};
  while (!scene->IsTazzleIn()) {
    // Waiting must not count as idle time, or the scene could end before the lid has opened.
    PackingSceneController::KeepAlive();
    co_await NextFrame();
  }
  scene->GetContinueButton().Appear();
  scene->ShowHomeButton();
  StartSwing(Swing::Opening);
}

SuitcaseLid::Swing SuitcaseLid::GetSwing() const {
  if (!m_HingeJoint->IsMotorOn()) return Swing::None;
  return m_HingeJoint->GetMotor().Speed < 0 ? Swing::Opening : Swing::Closing;
}

void SuitcaseLid::StartSwing(Swing swing) {
  bool opens = swing == Swing::Opening;
  if (m_AudioSet) m_AudioSet->Play(opens ? "Open" : "Close");
  m_HingeJoint->SetMotor({opens ? -m_BaseMotor.Speed : m_BaseMotor.Speed, m_BaseMotor.MaxTorque});
  m_HingeJoint->SetMotorOn(true);
}

void SuitcaseLid::Close() {
  if (GetSwing() != Swing::Closing && !IsFullyClosed()) StartSwing(Swing::Closing);
}

void SuitcaseLid::Tapped() {
  // The touch has stopped the motor already, so GetSwing would say None here. At 60 degrees a lid
  // at rest opens, but one caught while opening closes.
  bool opens = m_InterruptedSwing == Swing::None ? IsPartiallyClosed() : m_InterruptedSwing == Swing::Closing;
  StartSwing(opens ? Swing::Opening : Swing::Closing);
}

void SuitcaseLid::OnFixedStep() {
  RigidbodyDrag2D::OnFixedStep();

  if (IsFullyClosed()) {
    // The latch starts set, so a lid that is shut from the beginning does not click.
    if (!std::exchange(m_HasClicked, true) && m_Click) m_Click->PlayAfter(0.1f);
    // Puts a lid that went a little past its limit exactly on it, and takes its spin away.
    if (float shut = m_HingeJoint->GetLimits()->Upper; GetRotation() != shut) {
      GetTransform().SetAngle(shut);
      m_Rigidbody->SetAngularVelocity(0);
    }
  } else {
    if (GetRotation() > ClickAngle) m_HasClicked = false;
    // This runs in every step on the way; after the first, the list is empty unless something new
    // has come.
    if (IsPartiallyClosed()) m_Suitcase->InstantPackAllInOpening();
  }

  // The direction counts as well as the place: a lid that has just begun to open still reads as
  // shut, and its motor must go on.
  if (IsFullyOpen() && GetSwing() == Swing::Opening) {
    m_HingeJoint->SetMotorOn(false);
    m_FirstOpenComplete = true;
  } else if (IsFullyClosed() && GetSwing() == Swing::Closing) {
    m_HingeJoint->SetMotorOn(false);
  }
}

bool SuitcaseLid::OnTouchBegan(Touch& touch) {
  // The flag is asked first, so that the base class never takes a touch that is refused here.
  if (!m_FirstOpenComplete || !RigidbodyDrag2D::OnTouchBegan(touch)) return false;
  m_InterruptedSwing = GetSwing();
  m_HingeJoint->SetMotorOn(false);
  return true;
}

void SuitcaseLid::OnTouchEnded(Touch& touch) {
  if (GetTouch() != &touch) return;
  if (touch.HasStayedPut()) Tapped();
  RigidbodyDrag2D::OnTouchEnded(touch);
}

Vector3 SuitcaseLid::LimitTouchPosition(RigidbodyDrag2D& drag, Vector3 touchPosition) {
  PackingSceneController::KeepAlive();
  Vector3 hinge = GetTransform().GetPosition();
  // No further than upright while something is on its way in.
  if (m_Suitcase->IsOpeningInUse()) touchPosition.X = std::min(touchPosition.X, hinge.X);
  Vector3 target = hinge + (touchPosition - hinge).ClampedToLength(m_MaxPullDistance);
  // The target stays above the hinge by the height at which the finger holds the lid, but by no
  // more than its thickness: with a thickness of 0.3, an offset of 0.1 gives 0.1, and one of 0.5
  // gives 0.3.
  target.Y = std::max(target.Y, hinge.Y + std::min(drag.GetOffset().Y, m_LidThickness));
  return target;
}

}  // namespace Kestrow::Packing

ENGINE_CLASS(Kestrow::Packing::SuitcaseLid)
