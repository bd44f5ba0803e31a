#pragma once

#include "playsets/quendle/Basics.h"

namespace Quendle::Core {

// A place at which the view may be when the town opens.
class StartingPlot final : public Engine::Component {
 public:
  float GetPosition() const { return GetTransform().GetPosition().X; }
};

}  // namespace Quendle::Core
