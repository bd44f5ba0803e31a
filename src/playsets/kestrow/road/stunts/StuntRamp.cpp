/*
 * Gives a wheel an impulse along the surface while it touches the ramp and moves uphill.
 */
#include "playsets/kestrow/road/stunts/StuntRamp.h"

#include "engine/physics/RigidBody.h"
#include "playsets/kestrow/road/stunts/VehicleContact.h"

using namespace Engine;

namespace Kestrow {

void StuntRamp::OnCollisionLasts(const Collision& collision) {
  using namespace Terrain::VehicleContact;
  constexpr float Power = 100;
  RigidBody* wheel = IsWheel(collision.Other) ? collision.Other.GetBody() : nullptr;
  if (!wheel) return;
  // Any other name gives 0, which fails the test below, so such a ramp never pushes.
  float up = GetName() == "Left" ? 1.0f : GetName() == "Right" ? -1.0f : 0.0f;
  if (wheel->GetVelocity().X * up > 0) wheel->ApplyImpulse(GetTangent(collision) * (Power * up));
}

}  // namespace Kestrow

ENGINE_CLASS(Kestrow::StuntRamp)
