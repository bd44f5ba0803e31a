#pragma once

#include "engine/scene/Component.h"

namespace Quendle {

// Shuffles the children of its object, once.
class RandomizeChildren final : public Engine::Component {
 public:
  void OnCreate() override;
};

}  // namespace Quendle
