#pragma once

#include "depth/Layer.h"
#include "playset/core/pieces/IEdible.h"
#include "playset/core/proximity/IProximityPoint.h"

namespace KippoPlayset::Eating {

// What food can be given to.
class IEater : public virtual Proximity::IProximityPoint {
 public:
  // The depth at which blockers hide it, and that at which its crumbs fly. Both may be null.
  virtual KippoUtils::Depth::Layer* GetMouthLayer() const = 0;
  virtual KippoUtils::Depth::Layer* GetSplatLayer() const = 0;
  virtual void Eat(IEdible& edible) = 0;
};

// Hears of each bite of the eaters on its object and below.
class IEatObserver {
 public:
  virtual ~IEatObserver() = default;
  virtual void OnDidEat(IEater& eater, IEdible& edible) = 0;
};

}  // namespace KippoPlayset::Eating
