/*
 * Compares the easing curves with known numbers, then looks at their edges. A table runs the
 * families through one function type, at two inner times and at both ends. The later tests cover
 * times outside 0 to 1, times very near an end, and the extra arguments of Back and Elastic, for
 * numbers and for vectors.
 */
#include "utils/math/Easing.h"

#include <gtest/gtest.h>

using namespace KippoEasing;
using Engine::Vector3;

namespace {

using Curve = float (*)(float a, float b, float t);
// A lambda without captures converts to a plain function pointer, so the families fit in one
// table. It also settles on the float version and leaves optional arguments such as an overshoot
// at their defaults.
template <class Family>
constexpr Curve In = [](float a, float b, float t) { return Family::EaseIn(a, b, t); };
template <class Family>
constexpr Curve Out = [](float a, float b, float t) { return Family::EaseOut(a, b, t); };
template <class Family>
constexpr Curve InOut = [](float a, float b, float t) { return Family::EaseInOut(a, b, t); };

TEST(EasingTest, EveryFamilyFollowsItsCurve) {
  // At a quarter and at three quarters of the time, of a way of 1.
  struct Case {
    const char* Name;
    Curve Ease;
    float Quarter, ThreeQuarters;
  };
  // The values can be worked out by hand. Quadratic in gives 0.25 * 0.25 = 0.0625, out is its
  // mirror image, 1 - 0.75 * 0.75 = 0.4375, and in-out is 2 * 0.0625 = 0.125. Back and Elastic may
  // leave the range from 0 to 1.
  const Case cases[] = {
      {"Linear in", In<Linear>, 0.25f, 0.75f},
      {"Linear in-out", InOut<Linear>, 0.25f, 0.75f},
      {"Quadratic in", In<Quadratic>, 0.0625f, 0.5625f},
      {"Quadratic out", Out<Quadratic>, 0.4375f, 0.9375f},
      {"Quadratic in-out", InOut<Quadratic>, 0.125f, 0.875f},
      {"Cubic in", In<Cubic>, 0.015625f, 0.421875f},
      {"Cubic out", Out<Cubic>, 0.578125f, 0.984375f},
      {"Cubic in-out", InOut<Cubic>, 0.0625f, 0.9375f},
      {"Quartic in", In<Quartic>, 0.00390625f, 0.31640625f},
      {"Quintic out", Out<Quintic>, 0.7626953f, 0.9990234f},
      {"Sine in", In<Sine>, 0.0761205f, 0.6173166f},
      {"Sine in-out", InOut<Sine>, 0.1464466f, 0.8535534f},
      {"Exponential in", In<Exponential>, 0.0055243f, 0.1767767f},
      {"Exponential in-out", InOut<Exponential>, 0.015625f, 0.984375f},
      {"Circular in", In<Circular>, 0.0317542f, 0.3385622f},
      {"Circular out", Out<Circular>, 0.6614378f, 0.9682458f},
      {"Back in", In<Back>, -0.0641366f, 0.1825903f},
      {"Back in-out", InOut<Back>, -0.0996818f, 1.0996818f},
      {"Bounce in", In<Bounce>, 0.02734375f, 0.52734375f},
      {"Bounce out", Out<Bounce>, 0.47265625f, 0.97265625f},
      {"Bounce in-out", InOut<Bounce>, 0.1171875f, 0.8828125f},
      {"Elastic in", In<Elastic>, -0.0055243f, 0.0883883f},
      {"Elastic out", Out<Elastic>, 0.9116117f, 1.0055243f},
      {"Elastic in-out", InOut<Elastic>, 0.0119694f, 0.9880306f},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.Name);
    EXPECT_NEAR(c.Ease(0, 1, 0.25f), c.Quarter, 1e-5);
    EXPECT_NEAR(c.Ease(0, 1, 0.75f), c.ThreeQuarters, 1e-5);
    // Going from 3 to 7 catches a curve that forgets the start or takes the end for the distance.
    EXPECT_NEAR(c.Ease(3, 7, 0), 3, 1e-5);
    EXPECT_NEAR(c.Ease(3, 7, 1), 7, 1e-5);
  }
}

TEST(EasingTest, OnlyLinearStopsAtItsEnds) {
  EXPECT_EQ(Linear::EaseIn(0, 10, 1.5f), 10);
  EXPECT_EQ(Linear::EaseOut(0, 10, -1), 0);
  // Quadratic runs on past its end: 1.5 * 1.5 * 10 = 22.5.
  EXPECT_EQ(Quadratic::EaseIn(0, 10, 1.5f), 22.5f);
  // A time that ran a little too far must not send things nowhere.
  EXPECT_EQ(Circular::EaseIn(0, 10, 1.01f), 10);
  // Without a limit this would take the root of 1 - 1.01 * 1.01, which is negative, and give NaN.
  EXPECT_EQ(Circular::EaseOut(0, 10, -0.01f), 0);
}

TEST(EasingTest, CloseToAnEndIsTheEnd) {
  // The bare power of two would start at 2^-10 of the way, about 3.004 here, so times this near an
  // end must give the end itself.
  EXPECT_EQ(Exponential::EaseIn(3, 7, 0.00005f), 3);
  EXPECT_EQ(Exponential::EaseInOut(3, 7, 0.99995f), 7);
  EXPECT_EQ(Elastic::EaseOut(3, 7, 0.99995f), 7);
}

TEST(EasingTest, BackTakesItsOvershoot) {
  EXPECT_FLOAT_EQ(Back::EaseIn(0, 1, 0.5f, 3), 0.25f * (4 * 0.5f - 3));
  // An overshoot this close to zero counts as not given and falls back to the default.
  EXPECT_EQ(Back::EaseIn(0, 1, 0.5f, 0.00005f), Back::EaseIn(0, 1, 0.5f));
  EXPECT_FLOAT_EQ(Back::EaseOut(Vector3(), Vector3(10, 0), 0.5f, 3).X, 10 * (1 - 0.25f * (4 * 0.5f - 3)));
}

TEST(EasingTest, ElasticMeasuresItsAmplitudeAgainstTheWay) {
  // Between numbers 2 is less than the way of 10, so the way counts.
  EXPECT_EQ(Elastic::EaseOut(0, 10, 0.1f, 2), Elastic::EaseOut(0, 10, 0.1f));
  // At 0.1 the swing has shrunk to half of 20, so at its crest it stands 10 above the end at 10.
  EXPECT_NEAR(Elastic::EaseOut(0, 10, 0.1f, 20), 20, 1e-4);
  // The way down is -10, yet its length is what the amplitude is measured against. The swing is 20
  // / 512 at half height, about 0.0195 below 5.
  EXPECT_NEAR(Elastic::EaseIn(5, -5, 0.1f, 20), 4.9805f, 1e-4);
  // Between points it is twice the way.
  float highest = 0;
  for (float t = 0; t < 1; t += 0.01f)
    highest = std::max(highest, Elastic::EaseOut(Vector3(), Vector3(10, 0), t, 2).X);
  // Taken as a plain length, 2 would be less than the way, and the point would never get as far as
  // 20.
  EXPECT_GT(highest, 20);
}

}  // namespace
