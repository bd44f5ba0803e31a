/*
 * Gives the playset its own fadable component and an interface for reaching it.
 */
#pragma once

#include "utils/effects/FadableBase.h"

namespace Quendle::Components {

class Fadable final : public KippoUtils::FadableBase {};

class IFadable {
 public:
  virtual ~IFadable() = default;
  virtual Fadable* GetFadable() const = 0;
};

}  // namespace Quendle::Components
