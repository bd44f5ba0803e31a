#pragma once

#include <span>

#include "playsets/kestrow/pitstop/fuel/FuelHoseSegment.h"

namespace Kestrow::PitStop::Fuel {

// A gulp of fuel on its way through the hose. It swells at the pump, shrinks at the nozzle, and shakes the
// joints that it passes.
class FuelHoseBulge final : public Engine::Component {
 public:
  using Segments = std::span<const Engine::Ref<FuelHoseSegment>>;

  static void Declare(Engine::ClassBuilder& c);

  void Init(Segments segments);
  // One frame. False when it has left the hose.
  bool UpdateBulge(Segments segments);

 private:
  void Jiggle(const FuelHoseSegment& segment, float share) const;

  // In a second.
  float m_Speed = 2;
  float m_JiggleStrength = 0.1f;
  float m_InitialScale = 1, m_ScaleSpeed = 0;
  size_t m_CurrentSegmentIndex = 0;
};

}  // namespace Kestrow::PitStop::Fuel
