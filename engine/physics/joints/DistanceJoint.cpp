/*
 * A rod whose length is read only when it is joined, so a new length releases the old link.
 */
#include "engine/physics/joints/DistanceJoint.h"

#include "engine/core/Fields.h"

namespace Engine {

void DistanceJoint::Declare(ClassBuilder& c) {
  Joint::Declare(c);
  c.Field("Distance", &DistanceJoint::m_Distance);
}

void DistanceJoint::SetDistance(float distance) {
  m_Distance = distance;
  Release();
}

}  // namespace Engine

ENGINE_CLASS(Engine::DistanceJoint)
