/*
 * Throws a peg off: the task takes it from its parent, hands its body to physics with a random
 * push and spin, then checks each frame until it is out of view with its Y no longer above zero,
 * and destroys it.
 */
#include "playsets/kestrow/story/packing/Clothespin.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/helpers/UtilityExtensions.h"

using namespace Engine;

namespace Kestrow::Packing {

void Clothespin::Declare(ClassBuilder& c) {
  c.Field("BaseVelocity", &Clothespin::m_BaseVelocity);
  c.Field("VelocityOffset", &Clothespin::m_VelocityOffset);
  c.Field("BaseAngularSpeed", &Clothespin::m_BaseAngularSpeed);
  c.Field("AngularSpeedOffset", &Clothespin::m_AngularSpeedOffset);
}

FrameTask Clothespin::DoLife() {
  // Under the root it no longer moves with what it sat on.
  GetSceneObject().SetParent(&GetSceneObject().GetRoot());
  OnSelf<RigidBody> body{this};
  // Comes before the impulses, which a kinematic body ignores.
  body->SetKinematic(false);
  // With the default fields the upward part lies between 4 and 6.
  body->ApplyImpulse(m_BaseVelocity +
                     m_VelocityOffset * Vector2{Random::Range(-1.0f, 1.0f), Random::Range(-1.0f, 1.0f)});
  body->ApplyAngularImpulse(m_BaseAngularSpeed + m_AngularSpeedOffset * Random::Range(-1.0f, 1.0f));

  // One that has left the screen at the top comes down again.
  while (Utility::IsVisible(GetSceneObject()) || GetTransform().GetLocalPosition().Y > 0)
    co_await NextFrame();
  Destroy(&GetSceneObject());
}

}  // namespace Kestrow::Packing

ENGINE_CLASS(Kestrow::Packing::Clothespin)
