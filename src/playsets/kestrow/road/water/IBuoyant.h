#pragma once

namespace Kestrow::Physics {

// What water asks of a body that may float, on the object of its collider.
class IBuoyant {
 public:
  virtual ~IBuoyant() = default;
  // In square units below that y of the scene; never negative.
  virtual float GetAreaUnder(float waterLevel) const = 0;
  // 0 for a body that sinks.
  virtual float GetBuoyancy() const = 0;
};

}  // namespace Kestrow::Physics
