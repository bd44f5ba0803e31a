/*
 * Moves a passenger between the road, a finger and a seat, and leaves the animations to the
 * subclass through Enter. A tap, or a drag let go over the vehicle, throws the passenger at the
 * seat's anchor; CheckBoarding or a road contact then calls Board, which connects the two. While
 * connected the body is kinematic and FollowAnchor sets its place. The subclass has to call
 * CheckBoarding, KeepOnScreen, FollowAnchor and the updates from its own steps, as
 * DriverController does.
 */
#include "playsets/kestrow/driving/passengers/Passenger.h"

#include "audio/AudioSet.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/helpers/TouchExtensions.h"
#include "playsets/kestrow/common/physics/Throw.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;
using Kestrow::Physics::GetThrowVelocity;
using Kestrow::Physics::RigidbodyDrag2D;

namespace Kestrow::Driving {

void Passenger::OnEnable() {
  m_RoadColliders.Clear();
  auto* box = GetComponent<BoxCollider>();
  // The box is fitted to the idle animation here and does not follow the others as they play.
  if (KippoMesh::MeshAnimator* idle = m_Mux->GetAnimator(m_Traits.IdleAnimation); box && idle) {
    box->SetOffset(GetTransform().PointFromScene(idle->GetBounds().Center).XY());
    box->SetSize(idle->GetBounds().Size().XY());
  }
}

void Passenger::PlaySound(std::string_view name) const {
  if (m_AudioSet) m_AudioSet->Play(name);
}

Transform& Passenger::GetScaleTransform() {
  // Looked up on first use and then kept. The child must exist, since the result is used without a
  // check.
  if (!m_Scale) m_Scale = GetSceneObject().FindChild("Scale");
  return m_Scale->GetTransform();
}

// ---- Aboard ----

void Passenger::ConnectToVehicle(VehicleController& vehicle) {
  m_Rigidbody->SetKinematic(true);
  m_Rigidbody->SetCarrier(&vehicle.GetRigidbody());
  // Set before Enter and OnConnected, so that both find the vehicle in place; the event comes
  // last, when the passenger is fully seated.
  m_Vehicle = &vehicle;
  Enter(Stage::VehicleIdle);
  OnConnected(vehicle);
  OnConnectedToVehicle.Raise(*this);
}

void Passenger::DisconnectFromVehicle() {
  // Makes the call harmless for a passenger on foot, so OnDragBegan2D need not ask first.
  if (!m_Vehicle) return;
  OnDisconnected(*m_Vehicle);
  m_Vehicle = nullptr;
  m_Rigidbody->SetKinematic(false);
  m_Rigidbody->SetCarrier(nullptr);
  // Its body never turns, so it would keep the tilt of the ride.
  GetTransform().SetAngle(0);
  m_RigidbodyDrag->SetEnabled(true);
  // A passenger pulled out by a finger goes straight to being dragged.
  Enter(IsDragged() ? Stage::StandDrag : Stage::StandIdle);
  OnDisconnectedFromVehicle.Raise(*this);
}

void Passenger::OnVehicleDidChange(VehicleController* oldVehicle, VehicleController* newVehicle) {
  // Only a passenger aboard the old vehicle changes over. Without a new one, it is left standing.
  if (!oldVehicle || m_Vehicle != oldVehicle) return;
  DisconnectFromVehicle();
  if (newVehicle) ConnectToVehicle(*newVehicle);
}

void Passenger::OnRestoreSavedTrip() {
  if (VehicleController* vehicle = m_Scene->GetVehicle()) ConnectToVehicle(*vehicle);
  m_RigidbodyDrag->SetEnabled(false);
}

bool Passenger::FollowAnchor() {
  const Component* anchor = m_Vehicle ? GetAnchor(*m_Vehicle) : nullptr;
  if (!anchor) return false;
  GetTransform().SetPosition(anchor->GetTransform().GetPosition());
  GetTransform().SetAngle(anchor->GetTransform().GetAngle());
  return true;
}

// ---- Getting in ----

const Transform* Passenger::FindTarget() const {
  // Asks the scene's vehicle and not m_Vehicle, which is still null while the passenger is on the
  // way in.
  const VehicleController* vehicle = m_Scene ? m_Scene->GetVehicle() : nullptr;
  const Component* anchor = vehicle ? GetAnchor(*vehicle) : nullptr;
  return anchor ? &anchor->GetTransform() : nullptr;
}

void Passenger::OnDragBegan2D(RigidbodyDrag2D&) {
  PlaySound("Pick Up");
  m_Effects.TriggerBounce();
  DisconnectFromVehicle();
  Enter(Stage::StandDrag);
}

void Passenger::OnDragEnded2D(RigidbodyDrag2D& drag) {
  if (m_Vehicle) return;
  // A tap throws the passenger in from wherever it stands, without asking whether it is over the
  // vehicle.
  if (TouchExtensions::IsTap(*drag.GetTouch(), *drag.GetCamera(), GetTransform()))
    return ThrowIntoSceneVehicle(0.75f);
  // Shows the passenger let go first; a throw below then replaces that state with VehicleDrop.
  Settle();
  if (!IsOverVehicle()) return;
  // Not when it is flung past, or away from its place.
  float speed = m_Rigidbody->GetVelocity().X,
        way = FindTarget()->GetPosition().X - m_Rigidbody->GetPosition().X;
  // Moving towards the seat, anything below 3 still counts as a drop; moving away, only below 0.5.
  // With the seat to the right, a speed of 2 boards and a speed of -1 does not.
  if (std::abs(speed) < (Sign(speed) == Sign(way) ? 3 : 0.5f)) ThrowIntoSceneVehicle(m_Traits.DropClearance);
}

void Passenger::Settle() {
  // In the air the sound and the squash are left to OnTouchedRoad.
  if (!IsCollidingWithRoad()) return Enter(Stage::StandDrop);
  Enter(Stage::StandIdle);
  PlaySound(m_Traits.GroundSound);
  m_Effects.TriggerSquish();
}

bool Passenger::IsOverVehicle() const {
  if (!FindTarget() || !m_Mux->GetAnimator()) return false;
  Bounds own = m_Mux->GetAnimator()->GetBounds(), vehicle = m_Scene->GetVehicle()->GetBounds();
  // Compares the horizontal extents alone, so height does not matter. Half widths of 0.5 and 1.5
  // overlap up to a distance of 2 between the centers.
  return std::abs(own.Center.X - vehicle.Center.X) <= own.Extents.X + vehicle.Extents.X;
}

void Passenger::ThrowIntoSceneVehicle(float clearance) {
  const Transform* target = FindTarget();
  if (!target) return;
  m_Rigidbody->SetVelocity(
      GetThrowVelocity(m_Rigidbody->GetPosition(), target->GetPosition().XY(), clearance));
  Enter(Stage::VehicleDrop);
}

void Passenger::CheckBoarding() {
  // On the way up the passenger may pass the anchor's height as well, so boarding waits for the
  // fall.
  if (!IsDroppingToVehicle() || m_Rigidbody->GetVelocity().Y >= 0) return;
  if (const Transform* target = FindTarget();
      target && m_Rigidbody->GetPosition().Y < target->GetPosition().Y)
    Board();
}

void Passenger::Board() {
  ConnectToVehicle(*m_Scene->GetVehicle());
  m_Effects.TriggerSquish();
  PlaySound(m_Traits.BoardSound);
}

// ---- On the road ----

void Passenger::OnCollisionBegan(const Collision& collision) {
  // A collider that is not newly added ends here, so it neither boards nor lands the passenger.
  if (!m_RoadColliders.Add(collision.Other)) return;
  // In a very low vehicle the road comes before the anchor.
  if (IsDroppingToVehicle() && collision.RelativeVelocity.Y < -1 && IsOverVehicle())
    Board();
  else
    OnTouchedRoad();
}

void Passenger::OnCollisionEnded(const Collision& collision) { m_RoadColliders.Remove(collision.Other); }

void Passenger::UpdateDepth(bool isInside) {
  Vector3 position = GetTransform().GetPosition();
  float z = -0.04f;
  // A thrown passenger takes the seat's depth from the top of the flight, and keeps that of the
  // road while rising.
  if (isInside || (IsDroppingToVehicle() && m_Rigidbody->GetVelocity().Y <= 0))
    z = FindTarget() ? FindTarget()->GetPosition().Z : position.Z;
  if (z != position.Z) GetTransform().SetPosition({position.XY(), z});
}

void Passenger::UpdateScale() {
  Transform& scale = GetScaleTransform();
  // Halves the gap in each call: from 1 towards 1.25 it goes 1.125, 1.1875.
  scale.SetLocalScale(Vector3::Lerp(scale.GetLocalScale(), Vector3::One() * (IsDragged() ? 1.25f : 1), 0.5f));
}

void Passenger::UpdatePulse(bool mayPulse) {
  // The wait has to be unbroken, as one call with false sets it back to zero.
  m_PulseTimeoutElapsed = mayPulse ? m_PulseTimeoutElapsed + Time::GetFrameStep() : 0;
  if (!mayPulse)
    m_Effects.StopPulse();
  else if (m_PulseTimeoutElapsed > 1 && !m_Effects.IsPulsing())
    m_Effects.TriggerPulse();
}

bool Passenger::KeepOnScreen() {
  const Camera* camera = m_RigidbodyDrag->GetCamera();
  if (!camera || !m_Mux->GetAnimator()) return false;
  Vector3 position = GetTransform().GetPosition();
  Vector2 velocity = m_Rigidbody->GetVelocity();
  Bounds view = GetViewAt(*camera, position.Z), own = m_Mux->GetAnimator()->GetBounds();
  // Gives the view some depth, so that the test below is about what lies within its sides.
  view.Extents.Z = 0.5f;
  bool isInView = own.Intersects(view);
  // At rest with no more than a sliver in view, it would be out of reach, and the drive could not begin.
  bool isStranded = !IsDragged() && IsCollidingWithRoad() && velocity.Length() < 0.05f &&
                    std::abs(own.Center.X - view.Center.X) > view.Extents.X;
  // Nothing to do while it is in view or already moving back towards the center, which also lets a
  // throw from an earlier step run its course.
  if (!isStranded && (isInView || velocity.X * (view.Center.X - position.X) > 0)) return false;

  // Where it stands on the road, so many of its widths beyond the nearer edge.
  auto findPosition = [&](float widths) {
    // With a view from -5 to 5 and a passenger 1 wide on the right, 1 gives x = 6, just outside,
    // and -1 gives x = 4, just inside.
    float side = own.Center.X > view.Center.X ? 1 : -1;
    float x = view.Center.X + side * (view.Extents.X + widths * own.Size().X);
    RayHit road = FindRoadBelow({x, 1000});
    float ground = road ? road.Point.Y : -std::numeric_limits<float>::infinity();
    // The height is found for the center of the bounds; the last term turns it into a position for
    // the origin. Without a road it is minus infinity, so a passenger out of view does not count
    // as landed and keeps falling.
    return Vector2(x, ground + own.Extents.Y) + (position - own.Center).XY();
  };
  Vector2 start = isInView ? position.XY() : findPosition(1);
  // It comes down out of sight first.
  bool hasLanded = position.Y < start.Y + 0.1f;
  GetTransform().SetPosition({start.X, hasLanded ? start.Y : position.Y, position.Z});
  // Once down, it is thrown to one width inside the edge; until then it falls straight, with its
  // sideways speed removed.
  m_Rigidbody->SetVelocity(hasLanded ? GetThrowVelocity(start, findPosition(-1), 0.5f)
                                     : Vector2(0, velocity.Y));
  return hasLanded;
}

}  // namespace Kestrow::Driving
