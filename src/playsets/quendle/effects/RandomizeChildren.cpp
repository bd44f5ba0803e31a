/*
 * Goes once over the child positions and sends the child found at each to a random place among its
 * siblings, which changes their order but not their number.
 */
#include "playsets/quendle/effects/RandomizeChildren.h"

#include "engine/core/Random.h"

using namespace Engine;

namespace Quendle {

void RandomizeChildren::OnCreate() {
  const size_t count = GetSceneObject().GetChildCount();
  for (size_t i = 0; i < count; ++i)
    GetSceneObject().GetChild(i).SetSiblingIndex(
        static_cast<size_t>(Random::Range(0, static_cast<int>(count))));
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::RandomizeChildren)
