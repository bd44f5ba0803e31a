#pragma once

#include "engine/core/Math.h"

namespace KippoUtils {

// A point in the plane; the angle is in radians, counted from x.
struct Polar {
  float Radius = 0, Theta = 0;
};
// A point in space; Theta is the angle in the x-y plane from x, Phi that from z, both in radians.
struct Spherical {
  float Radius = 0, Theta = 0, Phi = 0;
};

// Curves, angles, periods and the bell curve.
class MathUtil {
 public:
  static constexpr float SQRT_TWO_PI = 2.5066283f;

  // The point of a Bezier curve at t, 0 to 1. The curve starts at the first point and ends at the last.
  static Engine::Vector3 Bezier(Engine::Vector3 p0, Engine::Vector3 p1, Engine::Vector3 p2, float t);
  static Engine::Vector3 Bezier(Engine::Vector3 p0, Engine::Vector3 p1, Engine::Vector3 p2,
                                Engine::Vector3 p3, float t);
  // Where the curve leads at t; its length is the speed.
  static Engine::Vector3 BezierTangent(Engine::Vector3 p0, Engine::Vector3 p1, Engine::Vector3 p2,
                                       Engine::Vector3 p3, float t);

  // 1 or -1.
  static float RandomSign();

  // The angle between two directions in degrees, negative when the turn from the first to the second is
  // clockwise as seen against the axis. 0 for opposite directions, which have no turn.
  static float SignedAngle(Engine::Vector3 from, Engine::Vector3 to,
                           Engine::Vector3 positiveAxis = {0, 0, 1});

  static Engine::Vector2 PolarToCartesian(Polar polar);
  static Polar CartesianToPolar(Engine::Vector2 v);
  static Engine::Vector3 SphericalToCartesian(Spherical spherical);
  static Engine::Vector3 SphericalToCartesian(float r, float theta, float phi) {
    return SphericalToCartesian({r, theta, phi});
  }
  static Spherical CartesianToSpherical(Engine::Vector3 v);

  // The value moved by whole periods to where it lies within half a period of `shift`; of the two ends, the
  // upper one belongs to it.
  static float WrappedPeriodic(float t, float period, float shift = 0);
  // Above -180 up to 180.
  static float WrappedAngle(float degrees) { return WrappedPeriodic(degrees, 360); }
  // Above 0 up to 360.
  static float PositiveAngle(float degrees) { return WrappedPeriodic(degrees, 360, 180); }

  // The bell curve of mean 0 and standard deviation 1, and of any other.
  static float Gaussian01(float x);
  static float Gaussian(float mean, float standardDeviation, float x);
};

}  // namespace KippoUtils
