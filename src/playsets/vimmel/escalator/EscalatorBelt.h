#pragma once

#include <vector>
#include "engine/scene/Transform.h"
#include "playsets/vimmel/escalator/EscalatorTread.h"

namespace Vimmel::Spots {

// Moves the treads below its object, evenly spaced, along a polyline. With a path of no width they stay.
class EscalatorBelt final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // By so many units to the right.
  void Move(float amount);
  // In the scene.
  Engine::Vector2 CalculateTreadPosition(float progress) const;

 private:
  Engine::Vector2 GetPathPoint(size_t index) const { return m_PathPoints[index]->GetPosition().XY(); }
  float GetSpan() const;
  // Beyond its ends the path goes straight on.
  Engine::Vector2 CalculatePoint(float t) const;

  // From left to right.
  std::vector<Engine::Ref<Engine::Transform>> m_PathPoints;
  // Corners are rounded within this share of the path.
  float m_PathSmoothing = 0;
  // Lazy.
  std::vector<Engine::Ref<EscalatorTread>> m_Treads;
};

}  // namespace Vimmel::Spots
