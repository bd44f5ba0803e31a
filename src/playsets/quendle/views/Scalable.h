/*
 * Gives the playset its own scalable component and an interface through which views hand it out.
 */
#pragma once

#include "playsets/quendle/Basics.h"
#include "utils/effects/ScalableBase.h"

namespace Quendle::Components {

class Scalable final : public KippoUtils::ScalableBase {};

class IScalable {
 public:
  virtual ~IScalable() = default;
  virtual Scalable* GetScalable() const = 0;
};

}  // namespace Quendle::Components
