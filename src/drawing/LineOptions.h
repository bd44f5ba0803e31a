#pragma once

#include "engine/core/Fields.h"

namespace KippoDrawing {

// How wide strokes are, in scene units: the faster the finger, the wider.
struct LineOptions {
  static void Declare(Engine::ClassBuilder& c) {
    c.Field("Overdraw", &LineOptions::Overdraw);
    c.Field("VelocityMax", &LineOptions::VelocityMax);
    c.Field("VelocityMin", &LineOptions::VelocityMin);
    c.Field("VelocitySmoothing", &LineOptions::VelocitySmoothing);
    c.Field("WeightMax", &LineOptions::WeightMax);
    c.Field("WeightMin", &LineOptions::WeightMin);
  }
  void Reset() { *this = {}; }

  // The width of the soft fringe around a stroke. A pixel or two is right.
  float Overdraw = 0.01f;
  // Units a second at which a stroke has WeightMax and WeightMin.
  float VelocityMax = 150, VelocityMin = 10;
  // The share of the newest speed in the running average.
  float VelocitySmoothing = 0.2f;
  // Half widths.
  float WeightMax = 0.2f, WeightMin = 0.1f;
};

}  // namespace KippoDrawing
