/*
 * Adds an impulse along the surface to a wheel while its contact lasts, if it belongs to a vehicle
 * that is not being dragged and rolls the permitted way.
 */
#include "playsets/kestrow/road/stunts/AccelerateModifier.h"

#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "playsets/kestrow/road/stunts/VehicleContact.h"

using namespace Engine;

namespace Kestrow::Terrain {

void AccelerateModifier::Declare(ClassBuilder& c) {
  c.Field("Direction", &AccelerateModifier::m_Direction);
  c.Field("Power", &AccelerateModifier::m_Power);
}

void AccelerateModifier::OnCollisionLasts(const Collision& collision) {
  using enum AccelerateModifierDirection;
  RigidBody* wheel = VehicleContact::IsWheel(collision.Other) ? collision.Other.GetBody() : nullptr;
  const auto* vehicle = collision.Other.GetComponentInParents<Driving::VehicleController>();
  if (!wheel || !vehicle || vehicle->GetRigidbodyDrag().IsDragging()) return;
  float speed = wheel->GetVelocity().X;
  // None equals neither Right nor Left, so the default never pushes. A wheel at rest gets nothing,
  // even with Any.
  if (speed == 0 || (m_Direction != Any && m_Direction != (speed > 0 ? Right : Left))) return;
  // The sign turns the push the way the wheel rolls.
  wheel->ApplyImpulse(VehicleContact::GetTangent(collision).Normalized() * (m_Power * Sign(speed)));
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::AccelerateModifier)
