#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace Kestrow::Garage {

// A cloud that drifts to the left, and comes round again at the other end of the box collider above it.
// Place, size and speed vary at random. Its parent must stand unscaled at x = 0.
class CloudController final : public Engine::Component {
 public:
  void OnStart() override;
  void OnFrame() override;

 private:
  float m_Speed = 0;
  Engine::Bounds m_WrapArea;
};

}  // namespace Kestrow::Garage
