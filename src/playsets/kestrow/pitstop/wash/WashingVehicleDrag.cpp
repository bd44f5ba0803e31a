/*
 * Turns a drag into bounded forces on a rigid body, and adds a righting torque after the base
 * class has done its own fixed step. The Limit methods cap the lever arm and the pull, and
 * ApplyMovementForce makes a force of a movement.
 */
#include "playsets/kestrow/pitstop/wash/WashingVehicleDrag.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/helpers/TouchExtensions.h"
#include "playsets/kestrow/pitstop/wash/WashSceneController.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {
namespace {

// A smaller tilt, in degrees, is left to the springs.
constexpr float CorrectiveTorqueAngle = 15;
constexpr float TorqueScale = 200;

}  // namespace

void WashingVehicleDrag::Declare(ClassBuilder& c) {
  RigidbodyDrag2D::Declare(c);
  c.Field("MaxDistance", &WashingVehicleDrag::m_MaxDistance);
}

void WashingVehicleDrag::OnStart() { StartTask(StopBodiesAsync()); }

FrameTask WashingVehicleDrag::StopBodiesAsync() {
  co_await NextPhysicsStep();
  for (auto* body : GetComponentsInChildren<RigidBody>()) {
    // A body that is kinematic already is skipped, since the second call below would leave it
    // non-kinematic.
    if (body->IsKinematic()) continue;
    body->SetKinematic(true);
    body->SetKinematic(false);
  }
}

void WashingVehicleDrag::ApplyMovementForce(Vector2 movementDelta, Vector2 position) {
  // Mass and step cancel out in the motion: mass 2, step 0.02 and delta 0.1 give a force of 10,
  // which adds 0.1 to the speed in one step.
  m_Body->ApplyForce(movementDelta * m_Body->GetMass() / Time::GetFixedStep(), position);
}

Vector2 WashingVehicleDrag::LimitOffsetFromCenterOfMass(RigidbodyDrag2D&, Vector2 offset) {
  return offset.ClampedToLength(m_MaxDistance);
}

Vector3 WashingVehicleDrag::LimitTouchPosition(RigidbodyDrag2D&, Vector3 touchPosition) {
  const Bounds box = m_Scene->GetDragBounds();
  // The finger is held to the box first, and the pull is shortened after that. With the grab at x
  // 1, the box ending at 3 and the finger at 5, the pull of 2 is cut to 0.25.
  const Vector2 inside(std::clamp(touchPosition.X, box.Min().X, box.Max().X),
                       std::clamp(touchPosition.Y, box.Min().Y, box.Max().Y));
  const Vector3 grab = GetTransform().PointToScene(GetOffset());
  return grab + (inside - grab.XY()).ClampedToLength(m_MaxDistance);
}

void WashingVehicleDrag::OnDragEnded2D(RigidbodyDrag2D&) {
  if (m_Audio && TouchExtensions::IsTap(*GetTouch(), *GetCamera(), GetTransform())) m_Audio->HonkHorn();
}

void WashingVehicleDrag::OnFixedStep() {
  RigidbodyDrag2D::OnFixedStep();
  const float predicted = GetTransform().GetAngle() + m_Body->GetAngularVelocity() * Time::GetFixedStep();
  // The difference runs from the predicted angle back to upright, so its sign opposes the tilt.
  // Squaring by way of abs keeps that sign.
  const float degrees = DeltaAngle(predicted, 0), radians = degrees * DegreesToRadians;
  if (std::abs(degrees) > CorrectiveTorqueAngle)
    m_Body->ApplyTorque(radians * std::abs(radians) * TorqueScale * m_Body->GetMass());
}

}  // namespace Kestrow::PitStop::Wash

ENGINE_CLASS(Kestrow::PitStop::Wash::WashingVehicleDrag)
