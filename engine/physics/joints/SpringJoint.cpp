/*
 * Holds two anchors together with one Box2D spring, whose rest length is either set or measured at
 * the first join. A measured length outlives a rebuilding of the joint and is dropped only by
 * Forget().
 */
#include "engine/physics/joints/SpringJoint.h"

#include "engine/core/Fields.h"
#include "engine/physics/simulation/Box2D.h"

namespace Engine {

void SpringJoint::Declare(ClassBuilder& c) {
  Joint::Declare(c);
  c.Field("Frequency", &SpringJoint::m_Frequency);
  c.Field("Damping", &SpringJoint::m_Damping);
  c.Field("Length", &SpringJoint::m_Length);
}

void SpringJoint::OnPresenceChanged(bool isPresent) {
  Joint::OnPresenceChanged(isPresent);
  // Runs on switching off as well as on, so no length from an earlier spell is left for the next
  // Join().
  Forget();
}

void SpringJoint::Forget() {
  Joint::Forget();
  m_FoundLength.reset();
}

void SpringJoint::Join(const End& own, const End& connected) {
  // Measured between the anchors in the world, and only once: if Join() runs again because a body
  // was made anew, a stretched spring keeps its old rest length.
  if (!m_FoundLength)
    m_FoundLength = b2Distance(own.Body->GetWorldPoint(ToBox2D(own.Anchor)),
                               connected.Body->GetWorldPoint(ToBox2D(connected.Anchor)));
  m_Spring = &AddLink(own, connected, m_Length.value_or(*m_FoundLength), true);
}

}  // namespace Engine

ENGINE_CLASS(Engine::SpringJoint)
