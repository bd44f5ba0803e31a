/*
 * Evaluates curves, converts between coordinates and wraps periodic values, without any state of
 * its own. Angles are in radians, except that SignedAngle answers in degrees and WrappedPeriodic
 * works in whatever unit its period has.
 */
#include "utils/math/MathUtil.h"

#include "engine/core/Random.h"

using namespace Engine;

namespace KippoUtils {

Vector3 MathUtil::Bezier(Vector3 p0, Vector3 p1, Vector3 p2, float t) {
  float u = 1 - t;
  return p0 * (u * u) + p1 * (2 * u * t) + p2 * (t * t);
}

Vector3 MathUtil::Bezier(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) {
  float u = 1 - t;
  return p0 * (u * u * u) + p1 * (3 * u * u * t) + p2 * (3 * u * t * t) + p3 * (t * t * t);
}

Vector3 MathUtil::BezierTangent(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) {
  float u = 1 - t;
  return (p1 - p0) * (3 * u * u) + (p2 - p1) * (6 * u * t) + (p3 - p2) * (3 * t * t);
}

float MathUtil::RandomSign() { return Random::Range(0, 2) == 0 ? 1.0f : -1.0f; }

float MathUtil::SignedAngle(Vector3 from, Vector3 to, Vector3 positiveAxis) {
  Vector3 cross = Vector3::Cross(from, to);
  if (cross.LengthSquared() == 0) return 0;
  // The arctangent of sine over cosine needs no unit vectors, since both lengths scale the two
  // arguments alike. The cross product's length is never negative, so the sign has to come from
  // the axis.
  float angle = std::atan2(cross.Length(), Vector3::Dot(from, to)) * RadiansToDegrees;
  return Vector3::Dot(cross, positiveAxis) < 0 ? -angle : angle;
}

Vector2 MathUtil::PolarToCartesian(Polar polar) {
  return {polar.Radius * std::cos(polar.Theta), polar.Radius * std::sin(polar.Theta)};
}

Polar MathUtil::CartesianToPolar(Vector2 v) { return {v.Length(), std::atan2(v.Y, v.X)}; }

Vector3 MathUtil::SphericalToCartesian(Spherical s) {
  float flat = s.Radius * std::sin(s.Phi);
  return {flat * std::cos(s.Theta), flat * std::sin(s.Theta), s.Radius * std::cos(s.Phi)};
}

Spherical MathUtil::CartesianToSpherical(Vector3 v) {
  float radius = v.Length();
  // The zero vector points nowhere.
  if (radius == 0) return {};
  // Rounding can carry the quotient slightly past 1, where the arccosine would be NaN.
  return {radius, std::atan2(v.Y, v.X), std::acos(std::clamp(v.Z / radius, -1.0f, 1.0f))};
}

float MathUtil::WrappedPeriodic(float t, float period, float shift) {
  period = std::abs(period);
  // Without a period nothing repeats.
  if (period == 0) return t;
  // The remainder takes the sign of t - shift and stays below one period in size, so a single
  // correction is enough: with period 360, 270 becomes -90 and -180 becomes 180.
  float rest = std::fmod(t - shift, period);
  if (rest <= -period / 2)
    rest += period;
  else if (rest > period / 2)
    rest -= period;
  return rest + shift;
}

float MathUtil::Gaussian01(float x) { return std::exp(-x * x / 2) / SQRT_TWO_PI; }

float MathUtil::Gaussian(float mean, float standardDeviation, float x) {
  // The second division keeps the area under the bell at 1; the deviation must be above 0.
  return Gaussian01((x - mean) / standardDeviation) / standardDeviation;
}

}  // namespace KippoUtils
