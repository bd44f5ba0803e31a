/*
 * Runs a prop through its stages on the road and off it. A vehicle's hit pushes it and starts
 * LeaveRoad, which changes its layer, waits for rest and lets it sink. A touch stops that task and
 * puts the prop back on the road stage; letting go starts RestoreLayer, which makes it solid once
 * it is clear of the vehicle. Both tasks share m_Task, since each sets the layer and they must not
 * run together.
 */
#include "playsets/kestrow/road/props/RoadObject2D.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/frame/Clock.h"
#include "engine/physics/PhysicsRules.h"
#include "engine/physics/Queries.h"
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"
#include "playsets/kestrow/road/creatures/Passing.h"

using namespace Engine;

namespace Kestrow::Physics {

void RoadObject2D::Declare(ClassBuilder& c) {
  RigidbodyDrag2D::Declare(c);
  c.Field("KinematicOnSleep", &RoadObject2D::m_KinematicOnSleep);
  c.Field("KinematicCollider", &RoadObject2D::m_KinematicCollider);
  c.Field("MoveOffRoad", &RoadObject2D::m_MoveOffRoad);
  c.Field("LayerMaskVehicle", &RoadObject2D::m_LayerMaskVehicle);
  c.Field("VehicleImpactForce", &RoadObject2D::m_VehicleImpactForce);
}

void RoadObject2D::OnEnable() {
  if (!m_Collider) GetSceneObject().AddComponent<BoxCollider>().FitToMesh();
  if (!m_LayerMaskVehicle.Value)
    m_LayerMaskVehicle =
        Kestrow::LayerMask::GetMask({"VehicleAxle", "VehicleBody", "VehicleTrunk", "VehicleWheel"});
  m_OriginalLayer = GetSceneObject().GetLayer();
  // Kept from the start, because LeaveRoad also makes the body kinematic and a prop that it has
  // moved off must still be draggable.
  m_IsFixed = m_Body->IsKinematic() || m_KinematicOnSleep;
  RigidbodyDrag2D::OnEnable();
  if (m_KinematicOnSleep) StartTask(WatchSleep());
}

// A body that is kinematic already skips the wait, but still has its colliders swapped.
FrameTask RoadObject2D::WatchSleep() {
  while (!m_Body->IsKinematic() && m_Body->IsAwake()) co_await NextPhysicsStep();
  m_Body->SetKinematic(true);
  if (!m_KinematicCollider) co_return;
  m_Collider->SetEnabled(false);
  m_KinematicCollider->SetEnabled(true);
}

void RoadObject2D::OnCollisionBegan(const Collision& collision) {
  // While a finger holds it, a hit neither pushes it nor sends it off.
  if (IsDragging()) return;
  bool isVehicle = m_LayerMaskVehicle.Has(collision.Other.GetSceneObject().GetLayer());
  if (isVehicle) TakeHit(collision.RelativeVelocity.Length());
  if (!m_MoveOffRoad) return;
  WarnOfIgnoredLayers(collision.Other);
  // Later hits still push a tumbling prop, but do not start its departure again.
  if (!isVehicle || m_Stage != Stage::OnRoad) return;
  // A RestoreLayer that still waits would put the old layer back in the middle of the departure.
  StopTask(m_Task);
  m_Task = StartTask(LeaveRoad());
}

void RoadObject2D::TakeHit(float speed) {
  if (m_AudioSet && Driving::Interactive::HasVehiclePassed(0.3f)) {
    m_AudioSet->Play("Hit");
    if (speed > 1) m_AudioSet->Play("BeachBallHit");
  }
  // Off its centre, so that it spins.
  m_Body->ApplyImpulse(m_VehicleImpactForce * (InverseLerp(2, 5, speed) * m_Body->GetMass()),
                       m_Body->GetCenterOfMass() + Vector2(0.1f, 0));
}

void RoadObject2D::WarnOfIgnoredLayers(const Collider& other) const {
  int own = GetSceneObject().GetLayer(), theirs = other.GetSceneObject().GetLayer();
  if (Engine::Physics::GetRules2D().Layers.Contains(own, theirs)) return;
  // The collider may sit on a child, so the object of the body is named as well, with its own
  // layer.
  const SceneObject& object = other.GetBody() ? other.GetBody()->GetSceneObject() : other.GetSceneObject();
  Log::Warning(&object, "{0} on layer {1} collided with {2} on layer {3}, collider {4} on {5}", GetName(),
               Kestrow::LayerMask::LayerToName(own), object.GetName(),
               Kestrow::LayerMask::LayerToName(object.GetLayer()), other.GetName(),
               Kestrow::LayerMask::LayerToName(theirs));
}

FrameTask RoadObject2D::LeaveRoad() {
  constexpr float OffRoadOffsetY = -0.15f, OffRoadZ = -0.045f;
  m_Stage = Stage::Tumbling;
  co_await EndOfFrame();
  GetSceneObject().SetLayer(Kestrow::LayerMask::NameToLayer("LeftRoad"));
  // At least one physics step passes before the body is asked whether it rests.
  do co_await NextPhysicsStep();
  while (m_Body->IsAwake());

  m_Stage = Stage::Sinking;
  // From here the transform is set by hand, and a dynamic body would be moved by the physics too.
  m_Body->SetKinematic(true);
  // ReturnToRoad needs the height and depth from before the sinking.
  m_RestingPosition = GetTransform().GetPosition();
  float y = m_RestingPosition.Y, target = y + OffRoadOffsetY, velocity = 0;
  while (std::abs(y - target) > 0.005f) {
    y = SmoothTowards(y, target, velocity, 0.25f, Time::GetFrameStep());
    GetTransform().SetPosition({m_RestingPosition.X, y, OffRoadZ});
    co_await NextFrame();
  }
  m_Stage = Stage::OffRoad;
}

bool RoadObject2D::OnTouchBegan(KippoTouch::Touch& touch) {
  // The base is asked last, so that a fixed or sinking prop does not begin a drag.
  if (m_IsFixed || m_Stage == Stage::Sinking || !RigidbodyDrag2D::OnTouchBegan(touch)) return false;
  // Otherwise a prop caught while it tumbles would sink out of the finger's hold as soon as it
  // rested.
  StopTask(m_Task);
  GetSceneObject().SetLayer(Kestrow::LayerMask::NameToLayer("LeftRoad"));
  ReturnToRoad();
  if (m_AudioSet) m_AudioSet->Play("Grab");
  if (m_Bounce) m_Bounce->Trigger();
  return true;
}

void RoadObject2D::ReturnToRoad() {
  // Only the end of LeaveRoad leaves a shifted, kinematic body to undo. One caught while tumbling
  // just changes its stage.
  if (std::exchange(m_Stage, Stage::OnRoad) != Stage::OffRoad) return;
  GetTransform().SetPosition({GetTransform().GetPosition().X, m_RestingPosition.Y, m_RestingPosition.Z});
  m_Body->SetKinematic(false);
}

void RoadObject2D::OnTouchEnded(KippoTouch::Touch& touch) {
  // Before the base ends the drag, as OnLetGo compares the touch with the one that holds the prop.
  OnLetGo(touch);
  RigidbodyDrag2D::OnTouchEnded(touch);
}

void RoadObject2D::OnTouchCancelled(KippoTouch::Touch& touch) {
  OnLetGo(touch);
  RigidbodyDrag2D::OnTouchCancelled(touch);
}

void RoadObject2D::OnLetGo(const KippoTouch::Touch& touch) {
  if (&touch != GetTouch()) return;
  // A disabled prop gets its layer back at once, without the wait for the vehicle.
  if (IsActiveAndEnabled())
    m_Task = StartTask(RestoreLayer());
  else
    GetSceneObject().SetLayer(m_OriginalLayer);
}

FrameTask RoadObject2D::RestoreLayer() {
  // Inside the vehicle it would be shot out.
  while (OverlapsVehicle()) co_await NextFrame();
  GetSceneObject().SetLayer(m_OriginalLayer);
}

bool RoadObject2D::OverlapsVehicle() const {
  const Driving::VehicleController* vehicle = Driving::VehicleController::GetCurrent();
  if (!vehicle) return false;
  Bounds own = m_Renderer->GetBounds(), other = vehicle->GetBounds();
  // Depth is levelled, so that only the overlap in x and y counts.
  own.Center.Z = other.Center.Z;
  return own.Intersects(other);
}

// Limits how far the held point may be pulled: by no more than the smaller half extent, so 0.2 for
// extents of 0.4 and 0.2. With its underside less than 0.05 above the road, or below it, the prop
// can go sideways or up but not further down.
Vector3 RoadObject2D::LimitTouchPosition(RigidbodyDrag2D&, Vector3 touchPosition) {
  Bounds bounds = m_Renderer->GetBounds();
  Vector3 held = GetTransform().PointToScene(GetOffset());
  Vector3 target =
      held + (touchPosition - held).ClampedToLength(std::min(bounds.Extents.X, bounds.Extents.Y));
  RayHit road = Driving::FindRoadBelow(touchPosition.XY() + Vector2(0, 100));
  if (road && bounds.Min().Y - road.Point.Y < 0.05f) target.Y = std::max(target.Y, held.Y);
  return target;
}

}  // namespace Kestrow::Physics

ENGINE_CLASS(Kestrow::Physics::RoadObject2D)
