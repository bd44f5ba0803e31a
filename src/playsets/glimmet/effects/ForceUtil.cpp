/*
 * Turns named directions into vectors and delivers forces to sinks. Send gives the same force to a
 * whole list, while a ForceTarget scales and directs a plain magnitude for its one sink.
 */
#include "playsets/glimmet/effects/ForceUtil.h"

using namespace Engine;

namespace Glimmet::Effects::ForceUtil {

Vector2 GetForceVector(ForceDirection direction) {
  switch (direction) {
    case ForceDirection::Right:
      return {1, 0};
    case ForceDirection::Left:
      return {-1, 0};
    case ForceDirection::Down:
      return {0, -1};
    // Up comes here too.
    default:
      return {0, 1};
  }
}

void Send(const Targets& targets, Vector2 force) {
  for (const auto& target : targets)
    if (target) target->ApplyForce(force);
}

void ForceTarget::Declare(ClassBuilder& c) {
  c.Field("ReactionTarget", &ForceTarget::ReactionTarget);
  c.Field("Strength", &ForceTarget::Strength);
  c.Field("Direction", &ForceTarget::Direction);
}

void ForceTarget::ApplyForce(float magnitude) const {
  // A strength of 0.5 and a magnitude of 4 to the left give (-2, 0).
  if (ReactionTarget) ReactionTarget->ApplyForce(GetForceVector(Direction) * (Strength * magnitude));
}

}  // namespace Glimmet::Effects::ForceUtil
