/*
 * Turns the distance between two joints into spring forces for the physics and into a stretched,
 * rotated picture.
 */
#include "playsets/kestrow/pitstop/fuel/FuelHoseSegment.h"

#include "engine/frame/Clock.h"
#include "engine/physics/PhysicsRules.h"
#include "playsets/kestrow/common/helpers/Directions.h"

using namespace Engine;

namespace Kestrow::PitStop::Fuel {

void FuelHoseSegment::ApplyForces(float strength, float restLength) {
  const float step = Time::GetFixedStep();
  // Only the end gets gravity; a joint shared by two segments would otherwise get it twice.
  EndJoint->ApplyForce(Engine::Physics::GetRules2D().Gravity * (EndJoint->GetMass() * step));

  const Vector3 span = EndJoint->GetStepPosition() - StartJoint->GetStepPosition();
  // Length 3, rest length 1, strength 10 and a step of 0.02 give 0.4. Below the rest length the
  // sign turns and it pushes.
  const Vector3 pull = span.Normalized() * ((span.Length() - restLength) * strength * step);
  StartJoint->ApplyForce(pull * StartJoint->GetMass());
  EndJoint->ApplyForce(-pull * EndJoint->GetMass());
}

void FuelHoseSegment::Render() {
  const Vector3 span = GetSpan();
  const float parentScale = GetSceneObject().GetParent()->GetTransform().GetScale().X;
  GetTransform().SetPosition(StartJoint->GetPosition());
  // The span is in world units: 3 under a parent scale of 2 needs a local 1.5.
  GetTransform().SetLocalScale(Vector3(span.Length() / parentScale, 1, 1));
  GetTransform().SetAngle(GetDegrees(span.XY()));
}

}  // namespace Kestrow::PitStop::Fuel

ENGINE_CLASS(Kestrow::PitStop::Fuel::FuelHoseSegment)
