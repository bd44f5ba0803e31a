/*
 * Compares the object's height with a fixed limit and raises one of two events per call; exactly
 * -10 is still in bounds.
 */
#include "playsets/quendle/blocks/BoundsChecker.h"

using namespace Engine;

namespace Quendle {

void BoundsChecker::CheckBounds() {
  constexpr float Bottom = -10;
  (GetTransform().GetPosition().Y < Bottom ? IsOutOfBounds : IsInBounds).Raise(*this);
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::BoundsChecker)
