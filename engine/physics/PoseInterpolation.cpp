/*
 * Shows bodies between their last two physics poses. Apply works out the drawn poses, notes the
 * local position and angles of each transform and moves it; Restore puts these back after drawing
 * and empties the list. GetPosition gives the drawn place of a single point through the same
 * FindLag, without moving anything.
 */
#include "engine/physics/PoseInterpolation.h"

#include "engine/physics/Affine2D.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Transform.h"

namespace Engine {

Pose PoseInterpolation::Lag::Apply(const Pose& pose) const {
  Vector2 arm = pose.Position - Pivot;
  return {pose.Position + Shift + (Affine2D::Rotation(Turn).Vector(arm) - arm), pose.Angle + Turn};
}

float PoseInterpolation::GetFactor() {
  const Clock& clock = World::Current().GetClock();
  return Clamp01(static_cast<float>((clock.Time - clock.PhysicsTime) / clock.FixedStep));
}

std::optional<PoseInterpolation::Lag> PoseInterpolation::FindLag(const RigidBody& body) {
  const RigidBody& leader = body.m_Carrier ? *body.m_Carrier : body;
  if (!body.m_IsInPlay || !leader.HasOwnWay()) return {};
  // Zero or less, as it leads back from the last pose: with a factor of 0.25 the share is -0.75,
  // so a body that went 4 units is drawn 3 units back.
  float share = GetFactor() - 1;
  return Lag{leader.GetPosition(), leader.m_Stride.Position * share, leader.m_Stride.Angle * share};
}

Vector3 PoseInterpolation::GetPosition(const Transform& transform, Vector3 local) {
  Vector3 point = transform.PointToScene(local);
  // The nearest body upwards that has a lag decides; one without is passed over, as it is drawn
  // with its parent.
  for (const SceneObject* object = &transform.GetSceneObject(); object; object = object->GetParent())
    if (const RigidBody* body = object->GetComponent<RigidBody>())
      if (std::optional<Lag> lag = FindLag(*body)) return {lag->Apply({point.XY()}).Position, point.Z};
  return point;
}

void PoseInterpolation::Apply() {
  // All are worked out before the first is moved, which moves those below it.
  for (const RigidBody* body : PhysicsSystem::Get().SortBodiesParentsFirst())
    if (std::optional<Lag> lag = FindLag(*body)) {
      Transform& transform = body->GetTransform();
      m_Moved.push_back({&transform, lag->Apply(Pose::Of(transform)), transform.GetLocalPosition(),
                         transform.GetLocalAngles()});
    }
  for (Moved& moved : m_Moved) {
    // A parent moved earlier in this loop may already have carried the body to its drawn pose.
    if (moved.Drawn.IsNear(Pose::Of(*moved.Target)))
      moved.Target = nullptr;
    else
      moved.Drawn.ApplyTo(*moved.Target);
  }
}

void PoseInterpolation::Restore() {
  for (const Moved& moved : m_Moved) {
    if (!moved.Target) continue;
    moved.Target->SetLocalPosition(moved.LocalPosition);
    moved.Target->SetLocalAngles(moved.LocalAngles);
  }
  m_Moved.clear();
}

}  // namespace Engine
