/*
 * Steps the velocity, position and scale of a particle for its subclasses, and gives it back to
 * its pool, or destroys it if it has none.
 */
#include "playsets/kestrow/driving/extras/PooledParticle.h"

#include "engine/scene/Transform.h"

using namespace Engine;

namespace Kestrow::Driving {

void PooledParticle::Init(float baseScale, float targetScale) {
  m_BaseScale = baseScale;
  m_TargetScale = targetScale;
  // A response of 0 leaves the base scale alone and just writes it to the transform.
  UpdateScale(0);
}

void PooledParticle::UpdatePosition(float lift, float friction) {
  m_Velocity = (m_Velocity + Vector3(0, lift, 0)) * friction;
  GetTransform().SetPosition(GetTransform().GetPosition() + m_Velocity);
}

void PooledParticle::UpdateScale(float response, float squishFactor) {
  m_BaseScale = Lerp(m_BaseScale, m_TargetScale, response);
  // The area stays the same: at a scale of 1, a factor of 1.25 gives a width of 0.8 and a height
  // of 1.25.
  GetTransform().SetLocalScale(Vector3(m_BaseScale / squishFactor, m_BaseScale * squishFactor, m_BaseScale));
}

void PooledParticle::CheckExpired() {
  // The scale only creeps towards 0, so 0.01 counts as gone. A small particle that is still
  // growing is kept.
  if (m_Renderer->IsVisible() && !(IsWithering() && m_BaseScale <= 0.01f)) return;
  if (m_Pool)
    m_Pool->Repool(*this);
  else
    Destroy(&GetSceneObject());
}

}  // namespace Kestrow::Driving
