#pragma once

#include <cmath>

#include "engine/core/Fields.h"

namespace KippoPlayset::Spots::PeriodicMotion::Utils {

struct SineWave {
  static void Declare(Engine::ClassBuilder& c) {
    c.Field("Amplitude", &SineWave::Amplitude);
    c.Field("Frequency", &SineWave::Frequency);
    c.Field("Phase", &SineWave::Phase);
  }

  // In double precision, so that it is as smooth after hours as at first.
  float Evaluate(double x) const {
    return Amplitude * std::sin(static_cast<float>(std::fmod(Frequency * x + Phase, 1)) * 2 * Engine::Pi);
  }

  float Amplitude = 0;
  // Cycles for each unit of x, and at 0.
  float Frequency = 0, Phase = 0;
};

}  // namespace KippoPlayset::Spots::PeriodicMotion::Utils
