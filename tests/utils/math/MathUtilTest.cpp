/*
 * Checks the maths helpers against results worked out by hand, and the random draws by their
 * range, spread and repeatability. Curves and coordinates are compared within a small distance
 * because of rounding. The draw tests use counts with wide margins, or a fixed seed where exact
 * values matter.
 */
#include "utils/math/MathUtil.h"

#include <gtest/gtest.h>

#include "engine/core/Random.h"

using namespace Engine;
using KippoUtils::MathUtil;

namespace {

void ExpectNear(Vector3 a, Vector3 b) { EXPECT_LT(Vector3::Distance(a, b), 1e-4) << a.X << " " << a.Y; }

TEST(MathUtilTest, ValuesAreWrappedIntoTheirPeriod) {
  struct Case {
    float Value, Period, Shift, Wrapped;
  };
  // The result lies within half a period of the shift, upper end included: 181 becomes -179, -180
  // becomes 180, and 7 around 100 with period 10 becomes 97. A negative period works like a
  // positive one, and a period of 0 leaves the value as it is.
  for (const Case& c :
       {Case{180, 360, 0, 180}, Case{-180, 360, 0, 180}, Case{540, 360, 0, 180}, Case{181, 360, 0, -179},
        Case{-725, 360, 0, -5}, Case{0, 360, 180, 360}, Case{360, 360, 180, 360}, Case{-10, 360, 180, 350},
        Case{7, -10, 0, -3}, Case{7, 10, 100, 97}, Case{7, 0, 0, 7}})
    EXPECT_FLOAT_EQ(MathUtil::WrappedPeriodic(c.Value, c.Period, c.Shift), c.Wrapped) << c.Value;
}

TEST(MathUtilTest, AnglesHaveASign) {
  Vector3 right(1, 0), up(0, 2);
  EXPECT_FLOAT_EQ(MathUtil::SignedAngle(right, up), 90);
  EXPECT_FLOAT_EQ(MathUtil::SignedAngle(up, right), -90);
  EXPECT_FLOAT_EQ(MathUtil::SignedAngle(right, {-1, 0.0001f}), 179.99427f);
  // Seen from the other side of the plane, the same turn has the opposite sign.
  EXPECT_FLOAT_EQ(MathUtil::SignedAngle(right, up, {0, 0, -1}), -90);
  // Exactly opposite vectors have a cross product of zero, which gives no sign, so the answer is 0
  // and not 180.
  EXPECT_EQ(MathUtil::SignedAngle(right, {-1, 0}), 0);
}

TEST(MathUtilTest, BezierCurves) {
  Vector3 a(0, 0), b(0, 8), c(8, 8), d(8, 0);
  // At the middle the points weigh 1, 2, 1 out of 4, giving (2, 6). The cubic below weighs them 1,
  // 3, 3, 1 out of 8, giving (4, 6).
  ExpectNear(MathUtil::Bezier(a, b, c, 0.5f), {2, 6});
  ExpectNear(MathUtil::Bezier(a, b, c, d, 0.5f), {4, 6});
  ExpectNear(MathUtil::Bezier(a, b, c, d, 1), d);
  // The tangent at the start is three times the step from a to b.
  ExpectNear(MathUtil::BezierTangent(a, b, c, d, 0), {0, 24});
  // A short step across 0.3, divided by its length in time, estimates the slope without using the
  // tangent formula.
  Vector3 step = MathUtil::Bezier(a, b, c, d, 0.301f) - MathUtil::Bezier(a, b, c, d, 0.299f);
  EXPECT_LT(Vector3::Distance(MathUtil::BezierTangent(a, b, c, d, 0.3f), step / 0.002f), 0.02);
}

TEST(MathUtilTest, CoordinatesLeadThereAndBack) {
  // Negative parts, a vector along one axis and the origin are where angles most easily go wrong.
  for (Vector3 v : {Vector3(1, 2, 3), Vector3(-4, 0.5f, -2), Vector3(0, 0, -5), Vector3()}) {
    ExpectNear(MathUtil::SphericalToCartesian(MathUtil::CartesianToSpherical(v)), v);
    ExpectNear(MathUtil::PolarToCartesian(MathUtil::CartesianToPolar(v.XY())), v.XY());
  }
  ExpectNear(MathUtil::SphericalToCartesian(2, Pi / 2, Pi / 2), {0, 2, 0});
  ExpectNear(MathUtil::PolarToCartesian({2, Pi / 2}), {0, 2});
}

TEST(MathUtilTest, BellCurve) {
  EXPECT_FLOAT_EQ(MathUtil::Gaussian01(0), 0.39894228f);
  // 5 and 7 are one deviation of 2 apart, so this is 0.24197 / 2.
  EXPECT_FLOAT_EQ(MathUtil::Gaussian(5, 2, 7), 0.12098536f);
}

TEST(RandomTest, DrawsStayInTheirRangeAndReachAllOfIt) {
  int counts[3] = {}, up = 0;
  for (int i = 0; i < 3000; ++i) {
    // Whole numbers leave out the upper bound. The draws -1, 0 and 1 become the places 0 to 2, and
    // a draw of 2 would write past the array.
    ++counts[Random::Range(-1, 2) + 1];
    up += MathUtil::RandomSign() > 0;
    float value = Random::Range(2.0f, 4.0f);
    ASSERT_TRUE(value >= 2 && value < 4);
  }
  // The usual scatter is about 26, so a margin of 200 practically never fails by chance.
  for (int count : {counts[0], counts[1], counts[2]}) EXPECT_NEAR(count, 1000, 200);
  EXPECT_NEAR(up, 1500, 200);
  EXPECT_EQ(Random::Range(5, 5), 5);
  // An empty or backward range gives its first bound.
  EXPECT_EQ(Random::Range(5, 2), 5);
}

TEST(RandomTest, TheSameSeedGivesTheSameDraws) {
  Random::SetSeed(7);
  float first = Random::Value();
  int second = Random::Range(0, 1000000);
  // The draws must be repeated in the same order, as they take from one sequence.
  Random::SetSeed(7);
  EXPECT_EQ(Random::Value(), first);
  EXPECT_EQ(Random::Range(0, 1000000), second);
}

}  // namespace
