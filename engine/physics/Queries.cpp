/*
 * Answers ray and box queries straight from the list of present colliders, without the simulation.
 * Both go through VisitCandidates, which filters by layer, trigger rule and widened bounds before
 * it asks for the exact shape, and then leaves the precise test to the visitor. Each query walks
 * the whole list, so its cost grows with the number of colliders.
 */
#include "engine/physics/Queries.h"

#include "engine/physics/Affine2D.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderShape.h"
#include "engine/physics/PhysicsRules.h"
#include "engine/physics/PhysicsSystem.h"
#include "engine/scene/Transform.h"

namespace Engine::Physics {
namespace {

// Bounds are widened by that much, against rounding.
constexpr float BoundsMargin = 0.01f;

// Calls visit(collider, shape) for the colliders that a query may find and whose bounds are near.
template <class IsNear, class Visit>
void VisitCandidates(LayerMask layers, const IsNear& isNear, const Visit& visit) {
  // Kept, so that a ray allocates nothing.
  static ColliderShape shape;
  bool withTriggers = GetRules2D().QueriesHitTriggers;
  for (Collider* collider : PhysicsSystem::Get().GetColliders()) {
    if (!layers.Has(collider->GetSceneObject().GetLayer())) continue;
    if (collider->IsTrigger() && !withTriggers) continue;
    Bounds bounds = collider->GetBounds();
    Vector2 half = bounds.Extents.XY() + Vector2(BoundsMargin, BoundsMargin);
    if (!isNear(Rect{bounds.Center.X - half.X, bounds.Center.Y - half.Y, 2 * half.X, 2 * half.Y})) continue;
    Affine2D placement = Affine2D::Of(collider->GetTransform().GetMatrix());
    if (!placement.HasInverse() || collider->IsBeingDestroyed()) continue;
    // The same shape object serves all candidates, so a visitor must neither keep it nor start
    // another query.
    collider->GetShape(placement, shape);
    visit(*collider, shape);
  }
}

}  // namespace

RayHit Raycast(Vector2 origin, Vector2 direction, LayerMask layers, float length) {
  direction = direction.Normalized();
  RayHit hit;
  VisitCandidates(
      layers, [&](const Rect& bounds) { return Reaches(origin, direction, length, bounds); },
      [&](Collider& collider, const ColliderShape& shape) {
        std::optional<ColliderShape::Intersection> intersection;
        // From inside, the hit lies at distance 0 and faces against the ray; if the rules forbid
        // that, this collider is ignored altogether.
        if (!shape.Contains(origin))
          intersection = shape.Raycast(origin, direction);
        else if (GetRules2D().QueriesStartInColliders)
          intersection = {0, -direction};
        if (!intersection || intersection->Distance > length) return;
        // Cuts the ray at the hit. The bounds test reads this variable by reference, so after a
        // hit at 5 a collider whose bounds begin at 7 is dropped early. A later hit at exactly the
        // same distance still replaces this one.
        length = intersection->Distance;
        hit = {&collider, origin + direction * length, intersection->Normal, length};
      });
  return hit;
}

std::vector<Collider*> FindOverlapping(const Rect& box, LayerMask layers) {
  std::vector<Collider*> found;
  VisitCandidates(
      layers, [&](const Rect& bounds) { return bounds.Overlaps(box); },
      [&](Collider& collider, const ColliderShape& shape) {
        if (shape.Overlaps(box)) found.push_back(&collider);
      });
  return found;
}

}  // namespace Engine::Physics
