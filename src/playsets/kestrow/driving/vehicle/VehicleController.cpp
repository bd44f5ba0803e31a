/*
 * Holds a vehicle together: it tracks who sits in it, places it, and corrects its physics.
 * OnCreate measures it, and OnEnable puts it back at its first position and makes it the current
 * one. In each physics step it first gathers the wheels' contacts, then limits position and speed,
 * helps it uphill and turns it upright, in that order. While a finger drags it, the drag callbacks
 * limit where it can be pulled, and most of the speed corrections rest. Motor and drag work only
 * while both driver and suitcase are aboard.
 */
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

#include "engine/core/PerWorld.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "mesh/MeshAnimator.h"
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/common/helpers/Springs.h"
#include "playsets/kestrow/common/helpers/UtilityExtensions.h"
#include "playsets/kestrow/driving/audio/VehicleAudio.h"
#include "playsets/kestrow/driving/audio/VehicleMusic.h"
#include "playsets/kestrow/driving/passengers/DriverController.h"
#include "playsets/kestrow/driving/passengers/SuitcaseController.h"
#include "playsets/kestrow/driving/scene/CameraController.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"

using namespace Engine;
using Kestrow::Physics::RigidbodyDrag2D;

namespace Kestrow::Driving {
namespace {

// The vehicle that was enabled last.
PerWorld<Ref<VehicleController>> s_Current;

// Of a vehicle that flies, or was just let go.
constexpr float TopAirSpeed = 10;

// Unlike std::clamp it takes a range that is too narrow.
float KeepBetween(float value, float min, float max) { return std::max(min, std::min(value, max)); }

}  // namespace

void VehicleController::Declare(ClassBuilder& c) {
  c.Field("Type", &VehicleController::m_Type);
  c.Field("FuelType", &VehicleController::m_FuelType);
  c.Field("EffectsContainer", &VehicleController::m_EffectsContainer);
}

VehicleController* VehicleController::GetCurrent() { return s_Current->Get(); }

void VehicleController::OnCreate() {
  m_CreationPosition = GetTransform().GetPosition();
  Bounds box = GetBounds();
  // Measured from the origin to either end, once. With the origin at 5 and a box from 3.5 to 6,
  // the rear is 1.5 and the front 1 long.
  m_RearLength = m_CreationPosition.X - box.Min().X;
  m_FrontLength = box.Max().X - m_CreationPosition.X;
}

void VehicleController::OnEnable() {
  if (m_Scene)
    for (Passenger* passenger : m_Scene->GetPassengers()) {
      Subscribe<&Passenger::OnConnectedToVehicle, &VehicleController::OnPassengerConnected>(passenger);
      Subscribe<&Passenger::OnDisconnectedFromVehicle, &VehicleController::CheckTouchEnabled>(passenger);
    }
  GetTransform().SetPosition(m_CreationPosition);
  StopBodies();
  GetSquish().Stop();
  s_Current = this;
  // Passengers may sit in it already, and then no event would come to switch it on.
  CheckTouchEnabled();
}

void VehicleController::OnDisable() {
  // If another vehicle was enabled in the meantime, that one stays current.
  if (*s_Current == this) s_Current = nullptr;
}

// ---- Its parts ----

VehicleAudio* VehicleController::GetAudio() const { return m_Audio.Get(); }
VehicleMusic* VehicleController::GetMusic() const { return m_Music.Get(); }

DriverController* VehicleController::GetDriver() const {
  DriverController* driver = m_Scene ? m_Scene->GetDriver() : nullptr;
  return driver && driver->GetVehicle() == this ? driver : nullptr;
}

SuitcaseController* VehicleController::GetSuitcase() const {
  SuitcaseController* suitcase = m_Scene ? m_Scene->GetSuitcase() : nullptr;
  return suitcase && suitcase->GetVehicle() == this ? suitcase : nullptr;
}

void VehicleController::OnPassengerConnected() {
  GetSquish().Trigger();
  CheckTouchEnabled();
}

void VehicleController::CheckTouchEnabled() {
  bool isReady = GetDriver() && GetSuitcase();
  // This is the motor as a whole, not its touch flag, which AutoPilot sets. The drag has one flag
  // for both, so there the last call wins.
  m_Motor->SetEnabled(isReady);
  m_RigidbodyDrag->SetEnabled(isReady);
}

SquishScaleBehaviour& VehicleController::GetSquish() {
  if (!m_Squish) {
    m_Squish = &AddSquish(GetSceneObject());
    // Taken once, in local space, so the point moves and turns with the vehicle.
    m_Squish->LocalBottom = GetTransform().PointFromScene(GetBottomCenter(GetBounds()));
  }
  return *m_Squish;
}

SceneObject& VehicleController::GetEffectsContainer() {
  SceneObject* parent = GetSceneObject().GetParent();
  // Looks for a container beside the vehicle before it makes one there, and remembers the result.
  if (!m_EffectsContainer && parent) m_EffectsContainer = parent->FindChild("EffectsContainer");
  if (!m_EffectsContainer) m_EffectsContainer = &SceneObject::Create("EffectsContainer", parent);
  return *m_EffectsContainer;
}

// ---- Where it is ----

void VehicleController::SetPosition(Vector2 position) {
  GetTransform().SetPosition({position, GetTransform().GetPosition().Z});
  // Before the first physics step there is no road vector, and the angle stays as it is. Otherwise
  // the vector is made to point right, so that a vehicle on its roof is set upright.
  if (Vector2 road = m_Body->GetRoadVector(); !road.IsNearZero())
    GetTransform().SetAngle(GetDegrees(road * Sign(road.X)));
  StopBodies();
}

bool VehicleController::PutOnRoad(float x) {
  // Within a contraption it would be stuck.
  RayHit road = Engine::Physics::Raycast({x, 1000}, {0, -1},
                                         Kestrow::LayerMask::GetMask({"Road", "StuntRamp", "RoadModifier"}));
  // Without a hit nothing has been moved.
  if (!road) return false;
  SetPosition(road.Point + Vector2(0, 0.1f));
  // Must follow SetPosition, which turns the vehicle to the road at its old place. A level road
  // has its normal at 90 degrees, which gives 0; a normal at 110 gives 20.
  GetTransform().SetAngle(GetDegrees(road.Normal) - 90);
  return true;
}

void VehicleController::StopBodies() {
  for (RigidBody& body : m_Bodies) {
    body.SetVelocity({});
    body.SetAngularVelocity(0);
  }
}

Bounds VehicleController::GetBounds() const {
  Bounds box = m_Body->GetAnimator().GetBounds();
  // By their circles: the box around a picture grows as it turns.
  for (const VehicleWheel& wheel : m_Wheels) box.Encapsulate(wheel.GetCollider().GetBounds());
  return box;
}

bool VehicleController::IsVisible() const { return Utility::IsVisible(GetSceneObject()); }

float VehicleController::GetAverageRoadAltitude() const {
  float sum = 0;
  for (const VehicleWheel& wheel : m_Wheels) sum += wheel.GetRoadAltitude();
  // Needs at least one wheel.
  return sum / static_cast<float>(m_Wheels.size());
}

float VehicleController::GetMaxWheelSpeed() const {
  float speed = 0;
  for (const VehicleWheel& wheel : m_Wheels) speed = std::max(speed, wheel.GetMotorSpeedMax());
  return speed;
}

std::optional<VehicleController::DrivableArea> VehicleController::FindDrivableArea() const {
  std::optional<Bounds> road = FindRoadBounds();
  if (!road) return {};
  // Limits for the origin, not for the box: on a road from 0 to 1000, with 1.5 behind and 1 in
  // front, it may go from 1.5 to 999.
  return DrivableArea{road->Min().X + m_RearLength, road->Max().X - m_FrontLength};
}

float VehicleController::GetDrivableAreaMultiplier(float input) const {
  std::optional<DrivableArea> area = FindDrivableArea();
  if (!area || input == 0) return 1;
  float x = GetPosition().X;
  // Only the end that the input drives towards counts, so it can always leave the other. At 0.11
  // from the left limit, driving left gives 0.5; at 0.01 or less it gives 0.
  return input < 0 ? InverseLerp(0.01f, 0.21f, x - area->Min) : InverseLerp(0.01f, 0.2f, area->Max - x);
}

// ---- Each physics step ----

void VehicleController::OnFixedStep() {
  // Gathered before the steps below, as ClampVelocity and BoostUphill read whether a wheel touches
  // the road.
  m_AnyWheelIsCollidingWithRoad = m_AnyWheelRecentlyCollidedWithRoad = false;
  for (const VehicleWheel& wheel : m_Wheels) {
    m_AnyWheelIsCollidingWithRoad |= wheel.IsCollidingWithRoad();
    m_AnyWheelRecentlyCollidedWithRoad |= wheel.RecentlyCollidedWithRoad();
  }
  std::optional<DrivableArea> area = FindDrivableArea();
  if (area) ClampPosition(*area);
  ClampVelocity();
  BoostUphill();
  if (area) KeepUpright();
}

void VehicleController::ClampPosition(DrivableArea area) {
  Vector3 position = GetTransform().GetPosition();
  float x = KeepBetween(position.X, area.Min, area.Max);
  if (x == position.X) return;
  GetTransform().SetPosition({x, position.Y, position.Z});
  // Stops it only if it was heading further out: at -1 with a limit of 1.5, a velocity of -3 is
  // cleared, while 3 is kept.
  if (Vector2 velocity = m_Rigidbody->GetVelocity(); velocity.X * (x - position.X) < 0)
    m_Rigidbody->SetVelocity({0, velocity.Y});
}

void VehicleController::ClampVelocity() {
  // Comes before the check for a drag, so it cannot roll away while they are getting in, dragged
  // or not.
  if (m_Scene->GetState() == DrivingState::Unknown || m_Scene->GetState() == DrivingState::GettingIn)
    m_Rigidbody->SetVelocity({0, m_Rigidbody->GetVelocity().Y});
  if (m_RigidbodyDrag->IsDragging()) return;

  float viewTop = m_Scene->GetCamera().BoundsAtZ(GetTransform().GetPosition().Z).Max().Y;
  bool isAboveView = GetBounds().Min().Y > viewTop + 0.5f;
  for (RigidBody& body : m_Bodies) {
    Vector2 velocity = body.GetVelocity();
    // A soft limit: each step in the air takes 2 percent, so 20 becomes 19.6, until it is down to
    // TopAirSpeed.
    if (!m_AnyWheelIsCollidingWithRoad && velocity.Length() > TopAirSpeed) velocity *= 0.98f;
    if (isAboveView) velocity.Y = std::min(velocity.Y, 0.0f);
    if (velocity != body.GetVelocity()) body.SetVelocity(velocity);
  }
}

void VehicleController::BoostUphill() {
  Vector2 road = m_Body->GetRoadVector();
  // Nothing up to 10 degrees, and full strength from 45. At 27.5 degrees and an input of 1 the
  // impulse is 5 long. Its sign follows the input, so the test for Y below lets it help in reverse
  // too, but never downhill.
  Vector2 boost = road * (10 * InverseLerp(10, 45, std::abs(GetDegrees(road))) * m_Motor->GetInput());
  if (boost.Y > 0 && m_AnyWheelIsCollidingWithRoad && !m_RigidbodyDrag->IsDragging())
    m_Rigidbody->ApplyImpulse(boost);
}

// A servo: near the road it holds the vehicle along the road, high above it level.
void VehicleController::KeepUpright() {
  float error = Lerp(m_Body->GetDegreesRelativeToRoad(), m_Body->GetDegreesRelativeToZero(),
                     InverseLerp(0.3f, 1.5f, GetAverageRoadAltitude()));
  // Within 5 degrees the gain is 0, which also stops any spin. From 30 degrees on, one step is to
  // undo 0.7 of the error; at 17.5 degrees it is 0.35, or about 6 degrees.
  float gain = 0.7f * InverseLerp(5, 30, std::abs(error));
  m_Rigidbody->SetAngularVelocity(-gain * error / Time::GetFixedStep());
}

// ---- Under a finger ----

Vector2 VehicleController::LimitOffsetFromCenterOfMass(RigidbodyDrag2D&, Vector2 offset) {
  return offset.ClampedToLength(0.2f);
}

// Moves the target of the drag so that the whole vehicle stays in view and on the road. The order
// matters: a later limit wins over an earlier one.
Vector3 VehicleController::LimitTouchPosition(RigidbodyDrag2D& drag, Vector3 touchPosition) {
  Bounds view = m_Scene->GetCamera().BoundsAtZ(GetTransform().GetPosition().Z), box = GetBounds();
  Vector3 grabbed = GetTransform().PointToScene(drag.GetOffset());
  // How far the box reaches from the grabbed point to each side; the limits for the point are
  // drawn in by as much.
  Vector3 below = grabbed - box.Min(), above = box.Max() - grabbed;

  Vector3 target = touchPosition;
  // At a scale of 1 it follows the finger. At 0.2, with the view centred on 50 and no offset, a
  // finger at 55 pulls it only to 51.
  target.X = LerpUnclamped(view.Center.X + drag.GetOffset().X, target.X, m_TouchScale);
  for (const Bounds& room : {view, FindRoadBounds().value_or(view)})
    target.X = KeepBetween(target.X, room.Min().X + below.X, room.Max().X - above.X);
  target.Y = std::min(target.Y, view.Max().Y - above.Y);

  // Chosen after X is limited, so that it is the wheel nearest to where the vehicle will really
  // go.
  const VehicleWheel& nearest = **std::ranges::min_element(m_Wheels.Get(), {}, [&](const auto& wheel) {
    return Vector3::Distance(wheel->GetTransform().GetPosition(), target);
  });
  if (nearest.GetRoad())
    target.Y = std::max(target.Y, nearest.GetRoad().Point.Y + nearest.GetCollider().GetRadius() / 2);
  return target;
}

void VehicleController::OnDragBegan2D(RigidbodyDrag2D&) {
  ++m_DragCount;
  m_TouchScale = 1;
}

// Goes a tenth of the way to 0.2 with each move: 1, 0.92, 0.856. The vehicle follows the finger
// fully at first and less and less later.
void VehicleController::OnDragMoved2D(RigidbodyDrag2D&) { m_TouchScale = Lerp(m_TouchScale, 0.2f, 0.1f); }

void VehicleController::OnDragEnded2D(RigidbodyDrag2D&) {
  // Keeps the direction of a throw and cuts only its speed, for each body by itself.
  for (RigidBody& body : m_Bodies) body.SetVelocity(body.GetVelocity().ClampedToLength(TopAirSpeed));
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::VehicleController)
