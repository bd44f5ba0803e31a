/*
 * Pins down the edges of the maths helpers: values outside a range, empty ranges, vectors too
 * short to have a direction, opposite directions and steps of no time. Results are compared
 * exactly where the arithmetic allows it, and with a small tolerance for rotations and smoothing.
 */
#include "engine/core/Math.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

TEST(MathTest, InterpolationStaysWithinItsRange) {
  EXPECT_EQ(Lerp(2, 4, 3), 4);
  EXPECT_EQ(LerpUnclamped(2, 4, 3), 8);
  EXPECT_EQ(Vector2::Lerp({1, 1}, {2, 3}, -1), Vector2(1, 1));
  EXPECT_EQ(Vector3::Lerp({}, {2, 3, 4}, 2), Vector3(2, 3, 4));
  EXPECT_EQ(Color::Lerp({0, 0, 0}, {1, 1, 1}, 2), Color(1, 1, 1));
  // A range may run downwards: (1 - 4) / (0 - 4) = 0.75.
  EXPECT_EQ(InverseLerp(4, 0, 1), 0.75f);
  EXPECT_EQ(InverseLerp(0, 4, 9), 1);
  // An empty range gives 0 instead of a division by zero.
  EXPECT_EQ(InverseLerp(4, 4, 9), 0);
  EXPECT_EQ(MoveTowards(5, 1, 3), 2);
  EXPECT_EQ(Vector2::MoveTowards({}, {6, 8}, 5), Vector2(3, 4));
  // The way is 10 long and the step 11, so it ends on the target and not beyond.
  EXPECT_EQ(Vector2::MoveTowards({}, {6, 8}, 11), Vector2(6, 8));
  EXPECT_EQ(Vector2(6, 8).ClampedToLength(5), Vector2(3, 4));
}

TEST(MathTest, RoundingNoiseIsNoDirection) {
  // The limit lies between 9e-6 and 2e-5, and IsNearZero must agree with Normalized about it.
  EXPECT_EQ(Vector2(0, 9e-6f).Normalized(), Vector2());
  EXPECT_EQ(Vector2(0, 2e-5f).Normalized(), Vector2(0, 1));
  EXPECT_TRUE(Vector2(0, 9e-6f).IsNearZero());
  EXPECT_FALSE(Vector2(0, 2e-5f).IsNearZero());
  EXPECT_EQ(Sign(-0.0f), 1);
}

TEST(MathTest, ATurnLeadsFromOneDirectionIntoTheOther) {
  // Opposite directions have no cross product to serve as the axis, so one must be chosen; for
  // flat vectors it has to be Z.
  for (auto [from, to] : {std::pair<Vector3, Vector3>{{2, 0}, {0, 3}},
                          {{0, -1}, {0, 1}},
                          {{1, 1}, {-1, -1}},
                          {{1, 0}, {-1, 1e-5f}},
                          {{0, 0, 1}, {0, 0, -1}},
                          {{1, 2, 3}, {-3, 1, 0}}}) {
    Quaternion turn = Quaternion::FromTo(from, to);
    EXPECT_LT(Vector3::Distance(turn * from.Normalized(), to.Normalized()), 1e-5f)
        << from.X << ", " << from.Y;
    if (from.Z == 0 && to.Z == 0) {
      EXPECT_NEAR((turn * Vector3(0, 0, 1)).Z, 1, 1e-5f) << "flat things are not turned over";
    }
  }
  EXPECT_EQ(Quaternion::FromTo({}, {1, 0}), Quaternion());
}

TEST(MathTest, SmoothingIsTheSameAtAnyFrameRateAndNeverOvershoots) {
  for (int steps : {1, 15, 240}) {
    float value = 0, velocity = 0;
    for (int i = 0; i < steps; ++i)
      value = SmoothTowards(value, 10, velocity, 0.25f, 0.5f / static_cast<float>(steps));
    // The critically damped curve, at a rate of 2 / 0.25 = 8 for 0.5 seconds, gives 10 * (1 - 5 *
    // e^-4) = 9.084 however it is divided.
    EXPECT_NEAR(value, 9.084f, 0.001f) << steps;
  }
  float velocity = 1000;
  EXPECT_EQ(SmoothTowards(0, 1, velocity, 0.25f, 0), 0) << "no time has passed";
  EXPECT_EQ(velocity, 1000);
  // A velocity of 1000 would shoot far past the target, so the value stops at it.
  EXPECT_EQ(SmoothTowards(0, 1, velocity, 0.25f, 0.1f), 1);
  EXPECT_EQ(SmoothTowards(0, 1, velocity, 0, 0.1f), 1);
  EXPECT_EQ(velocity, 0);
  // The short way from 10 to 350 leads down through 0, not up.
  EXPECT_LT(SmoothAngleTowards(10, 350, velocity, 0.25f, 0.1f), 10);
}

}  // namespace
