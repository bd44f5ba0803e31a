#pragma once

#include <cmath>

#include "engine/core/Math.h"

// Ways to go from a value a to a value b while t goes from 0 to 1:
//
//   position = KippoEasing::Cubic::EaseOut(from, to, t);
//
// EaseIn starts gently, EaseOut ends gently, EaseInOut does both. Only Linear stops at the two ends; the
// others go on beyond them when t does.
namespace KippoEasing {

// Base of the families: each gives In, which leads from 0 to 1; the other two are mirror images of it. What
// shapes a curve further comes after t.
template <class Family>
struct Easing {
  template <class... Shape>
  static float EaseIn(float a, float b, float t, Shape... shape) {
    return a + (b - a) * Family::In(t, shape...);
  }
  template <class... Shape>
  static float EaseOut(float a, float b, float t, Shape... shape) {
    return a + (b - a) * Family::Out(t, shape...);
  }
  template <class... Shape>
  static float EaseInOut(float a, float b, float t, Shape... shape) {
    return a + (b - a) * Family::InOut(t, shape...);
  }
  template <class... Shape>
  static Engine::Vector3 EaseIn(Engine::Vector3 a, Engine::Vector3 b, float t, Shape... shape) {
    return a + (b - a) * Family::In(t, shape...);
  }
  template <class... Shape>
  static Engine::Vector3 EaseOut(Engine::Vector3 a, Engine::Vector3 b, float t, Shape... shape) {
    return a + (b - a) * Family::Out(t, shape...);
  }
  template <class... Shape>
  static Engine::Vector3 EaseInOut(Engine::Vector3 a, Engine::Vector3 b, float t, Shape... shape) {
    return a + (b - a) * Family::InOut(t, shape...);
  }

  template <class... Shape>
  static float Out(float t, Shape... shape) {
    return 1 - Family::In(1 - t, shape...);
  }
  template <class... Shape>
  static float InOut(float t, Shape... shape) {
    return t < 0.5f ? Family::In(2 * t, shape...) / 2 : 1 - Family::In(2 - 2 * t, shape...) / 2;
  }
};

struct Linear : Easing<Linear> {
  static float In(float t) { return Engine::Clamp01(t); }
};
struct Quadratic : Easing<Quadratic> {
  static float In(float t) { return t * t; }
};
struct Cubic : Easing<Cubic> {
  static float In(float t) { return t * t * t; }
};
struct Quartic : Easing<Quartic> {
  static float In(float t) { return t * t * t * t; }
};
struct Quintic : Easing<Quintic> {
  static float In(float t) { return t * t * t * t * t; }
};
struct Sine : Easing<Sine> {
  static float In(float t) { return 1 - std::cos(t * Engine::Pi / 2); }
};
struct Exponential : Easing<Exponential> {
  static float In(float t);
  static float InOut(float t);
};
// A quarter of a circle; where the circle has ended it stays at its end.
struct Circular : Easing<Circular> {
  static float In(float t) { return 1 - std::sqrt(std::max(0.0f, 1 - t * t)); }
};
// Parabolas of a ball that comes to rest.
struct Bounce : Easing<Bounce> {
  static float In(float t);
};

// Swings back before it leaves and beyond where it arrives. Overshoot 0 stands for 1.70158: a tenth of the
// way.
struct Back : Easing<Back> {
  static float In(float t, float overshoot = 0);
  static float InOut(float t, float overshoot = 0);
};

// Swings like a plucked string. The amplitude is that of the first swing, in the unit of the values for
// single numbers and as a part of the way for vectors; one smaller than the way, and 0, stand for the whole
// way. The period of a swing is a part of the whole time; 0 stands for 0.3, or 0.45 for EaseInOut.
struct Elastic {
  static float EaseIn(float a, float b, float t, float amplitude = 0, float period = 0) {
    return a + In(t, b - a, amplitude, period);
  }
  static float EaseOut(float a, float b, float t, float amplitude = 0, float period = 0) {
    return a + Out(t, b - a, amplitude, period);
  }
  static float EaseInOut(float a, float b, float t, float amplitude = 0, float period = 0) {
    return a + InOut(t, b - a, amplitude, period);
  }
  static Engine::Vector3 EaseIn(Engine::Vector3 a, Engine::Vector3 b, float t, float amplitude = 0,
                                float period = 0) {
    return a + (b - a) * In(t, 1, amplitude, period);
  }
  static Engine::Vector3 EaseOut(Engine::Vector3 a, Engine::Vector3 b, float t, float amplitude = 0,
                                 float period = 0) {
    return a + (b - a) * Out(t, 1, amplitude, period);
  }
  static Engine::Vector3 EaseInOut(Engine::Vector3 a, Engine::Vector3 b, float t, float amplitude = 0,
                                   float period = 0) {
    return a + (b - a) * InOut(t, 1, amplitude, period);
  }

 private:
  // How far it is on its way.
  static float In(float t, float way, float amplitude, float period);
  static float Out(float t, float way, float amplitude, float period);
  static float InOut(float t, float way, float amplitude, float period);
};

}  // namespace KippoEasing
