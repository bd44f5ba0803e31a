#pragma once

#include "playset/scene/periodic/PeriodicBobDriver.h"
#include "playset/scene/periodic/PeriodicRotationDriver.h"
#include "playset/scene/periodic/PeriodicStretchDriver.h"

namespace Glimmet::Utils {

using SineWave = KippoPlayset::Spots::PeriodicMotion::Utils::SineWave;

}  // namespace Glimmet::Utils

namespace Glimmet::Spots::PeriodicMotion {

// Each start takes the place where the moveable is then as the middle of the wave.
class PeriodicBobDriver final : public KippoPlayset::Spots::PeriodicMotion::BobMotion {
 public:
  void EnableBob(bool flipDirection) override {
    Reset(true);
    Run(flipDirection);
  }
};

class PeriodicRotationDriver final : public KippoPlayset::Spots::PeriodicMotion::RotationMotion {};
class PeriodicStretchDriver final : public KippoPlayset::Spots::PeriodicMotion::StretchMotion {};

}  // namespace Glimmet::Spots::PeriodicMotion
