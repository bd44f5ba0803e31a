/*
 * Tells where the body and the wheels of the vehicle are, and hands pushes on to the drag
 * component. The body is found by casting rays at the mesh of a mask object, which GetMaskRenderer
 * looks up on first use, so that part does not wait for OnStart. The wheel test and the pushes do,
 * since OnStart collects the colliders and adds the drag.
 */
#include "playsets/kestrow/pitstop/wash/WashingVehicle.h"

#include "engine/core/Fields.h"
#include "engine/physics/joints/SpringJoint.h"
#include "engine/scene/Transform.h"
#include "layout/LayoutComponent.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "playsets/kestrow/pitstop/wash/WashingVehicleDrag.h"

using namespace Engine;

namespace Kestrow::PitStop::Wash {

void WashingVehicle::Declare(ClassBuilder& c) { c.Field("VehicleType", &WashingVehicle::m_VehicleType); }

void WashingVehicle::OnEnable() {
  // So that the spring binds anew, where the vehicle stands now.
  if (auto* spring = GetComponent<SpringJoint>()) {
    spring->SetEnabled(false);
    spring->SetEnabled(true);
  }
}

void WashingVehicle::OnStart() {
  if (auto* layout = GetComponentInParents<KippoLayout::LayoutComponent>()) layout->Apply();
  // Every circle collider found under the vehicle counts as a wheel.
  for (auto* wheel : GetComponentsInChildren<CircleCollider>()) m_WheelColliders.push_back(wheel);

  // Before the first physics step, in which they would ask for a road.
  if (auto* driving = GetComponentInChildren<Driving::VehicleController>(true)) {
    driving->SetEnabled(false);
    driving->GetRigidbodyDrag().SetEnabled(false);
    driving->GetMotor().SetEnabled(false);
    for (Driving::VehicleWheel& wheel : driving->GetWheels()) wheel.SetEnabled(false);
  }
  m_Drag = &GetSceneObject().GetOrAddComponent<WashingVehicleDrag>();
}

SceneObject* WashingVehicle::GetMask() { return GetMaskRenderer() ? &m_Mask->GetSceneObject() : nullptr; }

MeshRenderer* WashingVehicle::GetMaskRenderer() {
  // Finding the renderer also switches the mask object on; afterwards the stored one is returned.
  if (!m_MaskRenderer && m_Mask) {
    m_MaskRenderer = m_Mask->GetComponentInChildren<MeshRenderer>(true);
    m_Mask->GetSceneObject().SetActive(true);
  }
  return m_MaskRenderer.Get();
}

Bounds WashingVehicle::GetMaskBounds() { return GetMaskRenderer() ? m_MaskRenderer->GetBounds() : Bounds(); }

std::optional<Vector3> WashingVehicle::CastAtMask(Vector3 origin) {
  const Mesh* mesh = GetMaskRenderer() ? m_MaskRenderer->GetMesh() : nullptr;
  const float distance =
      mesh ? mesh->Raycast(m_MaskRenderer->GetTransform().GetMatrix(), {origin, {0, 0, 1}}) : -1;
  // A negative distance is a miss, and a missing mesh counts as one. The ray has length one along
  // z, so from z = -2 a distance of 1.5 gives a point at z = -0.5.
  if (distance < 0) return std::nullopt;
  return origin + Vector3(0, 0, distance);
}

bool WashingVehicle::IsOverWheel(Vector2 point) const {
  return std::ranges::any_of(m_WheelColliders,
                             [&](const auto& wheel) { return wheel && wheel->Contains(point); });
}

void WashingVehicle::ApplyMovementForce(Vector2 movementDelta, Vector2 position) {
  // Pushes before OnStart has added the drag are dropped.
  if (m_Drag) m_Drag->ApplyMovementForce(movementDelta, position);
}

}  // namespace Kestrow::PitStop::Wash

ENGINE_CLASS(Kestrow::PitStop::Wash::WashingVehicle)
