#pragma once

#include "playsets/quendle/Basics.h"

namespace Quendle {

// Tells, when it is asked to, whether its object has fallen out of the scene.
class BoundsChecker final : public Engine::Component {
 public:
  Engine::Event<BoundsChecker&> IsOutOfBounds, IsInBounds;

  void CheckBounds();
};

}  // namespace Quendle
