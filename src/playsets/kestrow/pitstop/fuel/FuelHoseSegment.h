#pragma once

#include "playsets/kestrow/pitstop/fuel/FuelHoseJoint.h"

namespace Kestrow::PitStop::Fuel {

// A spring of the hose, and the picture between its two joints. That is 1 long, along x from its origin.
class FuelHoseSegment final : public Engine::Component {
 public:
  Engine::Ref<FuelHoseJoint> StartJoint, EndJoint;

  // From the start to the end.
  Engine::Vector3 GetSpan() const { return EndJoint->GetPosition() - StartJoint->GetPosition(); }
  // One physics step of gravity on its end, and of its spring on both joints.
  void ApplyForces(float strength, float restLength);
  void Render();
};

}  // namespace Kestrow::PitStop::Fuel
