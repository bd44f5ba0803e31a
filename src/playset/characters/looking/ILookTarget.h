#pragma once

#include "playset/core/proximity/IProximityPoint.h"

namespace KippoPlayset::Looking {

// Something worth looking at.
class ILookTarget : public virtual Proximity::IProximityPoint {
 public:
  // It is still interesting.
  virtual bool IsActive() const = 0;
};

}  // namespace KippoPlayset::Looking
