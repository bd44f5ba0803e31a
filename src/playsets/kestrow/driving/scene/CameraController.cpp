/*
 * Picks a target for the camera from the scene's state on each late frame, and moves there
 * smoothly or at once. While driving, Follow builds the target from the vehicle's anchor, a base
 * offset and a look-ahead that depends on speed, and keeps a separate smoothing time for drags.
 * The velocity is carried from one frame to the next, so a new target bends the movement instead
 * of restarting it; a snap clears it. Until OnVehicleDidChange has supplied a vehicle, nothing
 * moves.
 */
#include "playsets/kestrow/driving/scene/CameraController.h"

#include "engine/drawing/Camera.h"
#include "engine/frame/Clock.h"
#include "engine/physics/PoseInterpolation.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/scene/DrivingController.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;

namespace Kestrow::Driving {
namespace {

constexpr Vector3 DrivingOffsetBase{0, 1, -3};

}  // namespace

Bounds CameraController::BoundsAtZ(float z) const { return GetViewAt(*m_Camera, z); }

void CameraController::OnVehicleDidChange(VehicleController* vehicle) {
  m_Vehicle = vehicle;
  if (!vehicle) return;
  auto* anchor = vehicle->GetComponentInChildren<CameraAnchor>();
  m_Followed = anchor ? &anchor->GetTransform() : &vehicle->GetTransform();
  UpdatePosition(false);
}

void CameraController::UpdatePosition(bool isAnimated) {
  if (!m_Vehicle) return;
  // Where it is drawn, between two physics steps: else it would judder against the camera.
  Vector3 anchor = isAnimated ? PoseInterpolation::GetPosition(*m_Followed) : m_Followed->GetPosition();
  Vector3 vehicle = PoseInterpolation::GetPosition(m_Vehicle->GetTransform());
  std::optional<Bounds> road = FindRoadBounds();
  // Without a road the vehicle's own place counts as its end, which centres the shots of the
  // destination on the vehicle.
  float roadEnd = road ? road->Max().X : vehicle.X;

  switch (m_Scene->GetState()) {
    case DrivingState::Unknown:
    case DrivingState::GettingIn:
    case DrivingState::PreparingToDrive:
      // This view ignores the vehicle's position and isAnimated. As each snap clears the velocity,
      // the drive begins with the camera at rest.
      return SnapTo({-0.5f, 1, -2.5f});
    case DrivingState::Driving:
      return Follow(anchor, isAnimated);
    case DrivingState::StoppingAtPitstop:
      // The camera stays put in this call, and follows the vehicle again from the next one.
      if (!m_PitStop) return m_Scene->SetState(DrivingState::Driving);
      return SmoothTo(m_PitStop->GetZoomInPosition() + Vector3(0, 0, -2), 0.375f, 0.375f);
    case DrivingState::StoppingAtDestination: {
      // Half a view plus a quarter of the vehicle's length ahead is the limit; nearer the end, the
      // midpoint to it wins. With the vehicle at 10, half a view of 4 and a body 2 long, ahead is
      // 14.5. A road that ends at 16 gives 13, one that ends at 30 gives 14.5.
      float ahead = vehicle.X + BoundsAtZ(vehicle.Z).Extents.X + m_Vehicle->GetBounds().Extents.X / 2;
      float x = std::min(ahead, (roadEnd + vehicle.X) / 2);
      return SmoothTo(Vector3(x, anchor.Y) + DrivingOffsetBase, 0.5f, 0.5f);
    }
    case DrivingState::StoppedAtDestination:
      return;
    case DrivingState::GettingOut:
    case DrivingState::MeetingFriend:
    case DrivingState::Postcard:
      return SmoothTo(BackAwayToShowRear(Vector3(roadEnd, anchor.Y) + DrivingOffsetBase), 1, 1);
  }
}

void CameraController::Follow(Vector3 anchor, bool isAnimated) {
  bool isDragged = m_Vehicle->GetRigidbodyDrag().IsDragging();
  bool wasDragged = std::exchange(m_WasDragged, isDragged);
  Vector3 offset = GetDrivingOffsetTarget();
  if (!isDragged) {
    // Each animated call covers a twentieth of the remaining way: from 0 towards 2 it gets to 0.1,
    // then 0.195.
    offset = m_DrivingOffset = isAnimated ? Vector3::Lerp(m_DrivingOffset, offset, 0.05f) : offset;
  } else if (wasDragged) {
    // The longer the drag, the more promptly the camera follows: a time of 1 becomes 0.91, then
    // 0.829, and nears 0.1.
    m_DragDampTime = Lerp(m_DragDampTime, 0.1f, 0.1f);
  } else {
    // A vehicle that is caught at the edge must not be pulled from under the finger.
    Vector3 vehicle = m_Vehicle->GetTransform().GetPosition();
    Bounds view = BoundsAtZ(vehicle.Z);
    // 0 for a vehicle in the middle of the view, 1 at its edge or beyond. Caught 3 from the centre
    // of a view with a half-width of 4, it gets 0.75.
    m_DragDampTime = Clamp01(std::abs(vehicle.X - view.Center.X) / view.Extents.X);
  }

  Vector3 target = ClampTargetPosition(anchor + DrivingOffsetBase + offset);
  if (isAnimated)
    SmoothTo(target, isDragged ? m_DragDampTime : 0.1f, 0.5f);
  else
    SnapTo(target);
  // After the drag it goes on from where it is.
  if (isDragged) m_DrivingOffset = GetTransform().GetPosition() - target;
}

Vector3 CameraController::GetDrivingOffsetTarget() const {
  // At a speed of 4.1 the share is 0.5: with half a view of 4, the camera looks 1.5 ahead and
  // backs away by 0.75. In reverse it looks the other way. A drag removes the look-ahead but not
  // the distance.
  float speed = m_Vehicle->GetSpeed(), share = InverseLerp(2.1f, 6.1f, std::abs(speed));
  float ahead = 0.75f * BoundsAtZ(0).Extents.X * share * Sign(speed);
  return {m_Vehicle->GetRigidbodyDrag().IsDragging() ? 0 : ahead, 0, -1.5f * share};
}

Vector3 CameraController::ClampTargetPosition(Vector3 target) const {
  // The ray starts 10 higher, to find a road that lies above the target too. Where there is none,
  // the height is not limited.
  RayHit road = FindRoadBelow({target.X, target.Y + 10});
  if (road) target.Y = std::min(target.Y, road.Point.Y + 2 * m_Camera->GetSizeAt(-target.Z));
  return target;
}

Vector3 CameraController::BackAwayToShowRear(Vector3 target) const {
  // The margin is for what is drawn beyond the body, such as a spare wheel.
  constexpr float Margin = 0.3f, MaxDistanceFactor = 1.25f;
  // Measures the view as it will be at the target, not from where the camera is now. With the
  // camera at -4.5 and the target at -3, the plane is -1.5, which is 3 away, just as z = 0 is from
  // the target.
  float halfWidth = BoundsAtZ(GetTransform().GetPosition().Z - target.Z).Extents.X;
  float needed = target.X - m_Vehicle->GetBounds().Min().X + Margin;
  // If 4.4 is needed and half the view is 4, the factor is 1.1 and -3 becomes -3.3. It never comes
  // closer than the target, nor goes beyond -3.75 for a target of -3.
  target.Z *= std::clamp(needed / halfWidth, 1.0f, MaxDistanceFactor);
  return target;
}

void CameraController::SmoothTo(Vector3 target, float planeTime, float depthTime) {
  Vector3 position = GetTransform().GetPosition();
  Vector2 velocity = m_Velocity.XY();
  Vector2 point =
      Vector2::SmoothTowards(position.XY(), target.XY(), velocity, planeTime, Time::GetFrameStep());
  float z = SmoothTowards(position.Z, target.Z, m_Velocity.Z, depthTime, Time::GetFrameStep());
  // The plane's velocity was smoothed in a copy, so it has to be put back for the next frame.
  m_Velocity = {velocity, m_Velocity.Z};
  GetTransform().SetPosition({point, z});
}

void CameraController::SnapTo(Vector3 target) {
  GetTransform().SetPosition(target);
  m_Velocity = {};
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::CameraController)
