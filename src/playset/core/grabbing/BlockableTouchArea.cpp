/*
 * Narrows the base hit test: a touch that hits the area is refused if a blocking collider covers
 * the same point. Colliders are gathered over the whole box of the area, and each is then tested
 * at the point itself.
 */
#include "playset/core/grabbing/BlockableTouchArea.h"

#include "depth/Layer.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Queries.h"

using namespace Engine;
using KippoUtils::Depth::Layer;

namespace KippoPlayset::Core {

void BlockableTouchArea::Declare(ClassBuilder& c) {
  TouchArea::Declare(c);
  c.Field("BlockerLayer", &BlockableTouchArea::m_BlockerLayer);
}

bool BlockableTouchArea::HitTest(Vector3 screenPoint) {
  if (!TouchArea::HitTest(screenPoint)) return false;
  if (!GetCamera()) return true;
  Bounds bounds = GetBounds();
  Vector2 point = GetCamera()->ScreenToScene(screenPoint).XY();
  // The point borrows the z of the bounds, so that only x and y decide. Outside them the base
  // answer stands.
  if (!bounds.Contains({point, bounds.Center.Z})) return true;

  const Layer* layer = GetComponent<Layer>();
  Rect box{bounds.Min().X, bounds.Min().Y, bounds.Size().X, bounds.Size().Y};
  for (const Collider* blocker : Physics::FindOverlapping(box, m_BlockerLayer)) {
    // If the area has rank 3, a collider of rank 3 or 5 blocks it and one of rank 2 does not. If
    // the area has no layer, ranks are not compared and any collider found that covers the point
    // blocks.
    const Layer* its = blocker->GetComponent<Layer>();
    if (layer && !its) {
      Log::Warning(this, "The collider of \"{0}\" has no depth layer and will not block \"{1}\".",
                   blocker->GetName(), GetName());
    } else if ((!layer || its->GetRank() >= layer->GetRank()) && blocker->Contains(point)) {
      return false;
    }
  }
  return true;
}

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::BlockableTouchArea)
