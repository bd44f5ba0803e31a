/*
 * Measures in each physics step how the road runs under the wheels and which way the vehicle
 * points, and keeps both as vectors from which the angles are worked out on demand. Apart from
 * that it checks touches against the body's collider and raises an event for a tap.
 */
#include "playsets/kestrow/driving/vehicle/VehicleBody.h"

#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"
#include "mesh/MeshAnimator.h"
#include "playsets/kestrow/common/helpers/TouchExtensions.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "touch/CameraUtils.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;

namespace Kestrow::Driving {

void VehicleBody::Declare(ClassBuilder& c) { c.Field("Camera", &VehicleBody::m_Camera); }

void VehicleBody::OnEnable() { RegisterWith(KippoTouch::TouchDispatcher::GetInstance(), 10, false); }

void VehicleBody::OnStart() {
  // The box lies along the scene's axes, so the corners fit the body as it is turned at this
  // moment; they are not measured again.
  Bounds box = m_Collider->GetBounds();
  m_LocalFrontPoint = GetTransform().PointFromScene({box.Max().X, box.Min().Y, box.Center.Z});
  m_LocalRearPoint = GetTransform().PointFromScene({box.Min().X, box.Min().Y, box.Center.Z});
}

KippoMesh::MeshAnimator& VehicleBody::GetAnimator() const { return *m_Animator; }
VehicleController* VehicleBody::GetVehicle() const { return m_Vehicle.Get(); }
// Needs a vehicle: check GetVehicle first for a body that is only shown.
Transform& VehicleBody::GetVehicleTransform() const { return m_Vehicle->GetTransform(); }

// ---- The road ----

void VehicleBody::OnFixedStep() {
  if (!m_Vehicle) return;
  m_RoadVector = FindRoadVector();
  m_VehicleVector = (GetVehicleTransform().GetLocalRotation() * Vector3(1, 0)).XY();
}

Vector2 VehicleBody::FindRoadVector() const {
  const auto& wheels = m_Vehicle->GetWheels().Get();
  // A ramp goes before the road below it.
  for (auto probe : {&VehicleWheel::GetStuntRamp, &VehicleWheel::GetRoad}) {
    auto hit = [&](const Ref<VehicleWheel>& wheel) { return (*wheel.*probe)(); };
    // All wheels must have a hit of the same kind. With one wheel on a ramp and one on the road,
    // the ramp is passed over; if the road fails too, the result is level.
    if (!wheels.empty() && std::ranges::all_of(wheels, [&](const auto& wheel) { return !!hit(wheel); }))
      return (hit(wheels.back()).Point - hit(wheels.front()).Point).Normalized();
  }
  return {1, 0};
}

float VehicleBody::GetDegreesRelativeToRoad() const {
  // On its roof, the vehicle measures the road backwards.
  return DeltaAngle(GetDegrees(m_RoadVector * Sign(m_RoadVector.X)), GetDegrees(m_VehicleVector));
}

float VehicleBody::GetDegreesRelativeToZero() const { return GetDegrees(m_VehicleVector); }

// ---- Taps ----

Camera* VehicleBody::GetCamera() {
  if (!m_Camera) m_Camera = KippoTouch::CameraUtils::FindRootCamera(GetTransform());
  return m_Camera.Get();
}

bool VehicleBody::OnTouchBegan(KippoTouch::Touch& touch) {
  return GetCamera() &&
         m_Collider->Contains(
             KippoTouch::CameraUtils::TouchToWorldPoint(touch, GetTransform(), *m_Camera).XY());
}

void VehicleBody::OnTouchEnded(KippoTouch::Touch& touch) {
  // Uses the camera that OnTouchBegan found. Cancelled touches come here as well.
  if (m_Camera && TouchExtensions::IsTap(touch, *m_Camera, GetTransform())) OnVehicleBodyTapped.Raise(*this);
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::VehicleBody)
