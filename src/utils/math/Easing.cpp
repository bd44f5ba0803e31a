/*
 * Computes the exponential, bouncing, overshooting and swinging curves. Exponential, Bounce and
 * Back supply In as a part of the way and leave the mirroring to the Easing base. Elastic builds
 * its three forms on a shared Swing instead, because its amplitude is measured against the way
 * itself.
 */
#include "utils/math/Easing.h"

using namespace Engine;

namespace KippoEasing {
namespace {

bool IsNear(float a, float b) { return std::abs(b - a) < 0.0001f; }

}  // namespace

// The power alone would give 2^-10, about 0.001, at 0, so the start is set to exactly 0.
float Exponential::In(float t) { return IsNear(t, 0) ? 0 : std::exp2(10 * (t - 1)); }
float Exponential::InOut(float t) {
  if (IsNear(t, 0)) return 0;
  if (IsNear(t, 1)) return 1;
  return Easing::InOut(t);
}

float Bounce::In(float t) {
  // The ball's time until it rests; each parabola touches the ground at both ends.
  float left = 1 - t;
  struct Parabola {
    float End, Middle, Height;
  };
  // The infinite last End stops the search below for any finite time, also when t is below 0.
  constexpr Parabola parabolas[] = {{1 / 2.75f, 0, 0},
                                    {2 / 2.75f, 1.5f / 2.75f, 0.75f},
                                    {2.5f / 2.75f, 2.25f / 2.75f, 0.9375f},
                                    {INFINITY, 2.625f / 2.75f, 0.984375f}};
  const Parabola* p = parabolas;
  while (left >= p->End) ++p;
  // At t = 0.5 the second parabola applies: 7.5625 * 0.04545² + 0.75 is about 0.7656, so the
  // result is about 0.2344.
  return 1 - (7.5625f * (left - p->Middle) * (left - p->Middle) + p->Height);
}

float Back::In(float t, float overshoot) {
  if (IsNear(overshoot, 0)) overshoot = 1.70158f;
  return t * t * ((overshoot + 1) * t - overshoot);
}
float Back::InOut(float t, float overshoot) {
  // Either half has half the way, so it takes a stronger swing to look the same.
  return Easing::InOut(t, 1.525f * (IsNear(overshoot, 0) ? 1.70158f : overshoot));
}

namespace {

struct Swing {
  Swing(float way, float amplitude, float period, float usualPeriod)
      : Amplitude(amplitude), Period(IsNear(period, 0) ? usualPeriod : period) {
    // An amplitude too small to cover the way is replaced by the way, sign included; this also
    // keeps the arcsine's argument within -1 to 1.
    if (IsNear(amplitude, 0) || amplitude < std::abs(way)) {
      Amplitude = way;
      Shift = Period / 4;
    } else {
      // Chosen so that At(0, 1) is -way: with way 1 and amplitude 2 the arcsine is Pi / 6, and 2 *
      // sin(-Pi / 6) is -1.
      Shift = Period / (2 * Pi) * std::asin(way / amplitude);
    }
  }
  // At a time, counted from the strongest swing, with the given part of its strength.
  float At(float time, float strength) const {
    return Amplitude * strength * std::sin((time - Shift) * 2 * Pi / Period);
  }

  float Amplitude, Period, Shift;
};

}  // namespace

float Elastic::In(float t, float way, float amplitude, float period) {
  if (IsNear(t, 0)) return 0;
  if (IsNear(t, 1)) return way;
  return -Swing(way, amplitude, period, 0.3f).At(t - 1, std::exp2(10 * (t - 1)));
}
float Elastic::Out(float t, float way, float amplitude, float period) {
  if (IsNear(t, 0)) return 0;
  if (IsNear(t, 1)) return way;
  return way + Swing(way, amplitude, period, 0.3f).At(t, std::exp2(-10 * t));
}
float Elastic::InOut(float t, float way, float amplitude, float period) {
  if (IsNear(t, 0)) return 0;
  if (IsNear(2 * t, 2)) return way;
  // One swing serves both halves. At time 0 its halved strength gives -way / 2, so both formulas
  // below meet at half the way.
  Swing swing(way, amplitude, period, 0.45f);
  float time = 2 * t - 1;
  if (time < 0) return -swing.At(time, std::exp2(10 * time) / 2);
  return way + swing.At(time, std::exp2(-10 * time) / 2);
}

}  // namespace KippoEasing
