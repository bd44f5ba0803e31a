/*
 * Drives the scale and rotation effects and the shake detector frame by frame, and reads the
 * result from the object's transform or a listener. The effects are triggered, stepped for a
 * counted number of frames and checked against positions worked out from their curves. Much of it
 * is about ending well: after a finish, a new trigger or a switch-off, the object must be back at
 * its rest state.
 */
#include <gtest/gtest.h>

#include "engine/frame/World.h"
#include "engine/input/InputSystem.h"
#include "engine/scene/Transform.h"
#include "utils/device/ShakeDetector.h"
#include "utils/motion/BounceScaleBehaviour.h"
#include "utils/motion/JiggleRotationBehaviour.h"
#include "utils/motion/PulseScaleBehaviour.h"

using namespace Engine;
using namespace KippoUtils;

namespace {

struct MotionBehaviourTest : testing::Test {
  World world;
  SceneObject& object = SceneObject::Create("Duck");
  Transform& transform = object.GetTransform();

  void Frames(int count) {
    // 1/64 is exact in binary, so adding up frame times brings in no rounding that could shift an
    // end by a frame.
    for (int i = 0; i < count; ++i) world.RunFrame(1.0 / 64);
  }
};

TEST_F(MotionBehaviourTest, ABounceSquashesAndSpringsBackToTheExactSize) {
  Vector3 rest(0.3f, 0.7f, 1);
  transform.SetLocalScale(rest);
  BounceScaleBehaviour& bounce = object.AddComponent<BounceScaleBehaviour>();
  bounce.Trigger();
  // The squash to 0.7 of the size happens in Trigger itself, before a frame has run.
  EXPECT_FLOAT_EQ(transform.GetLocalScale().Y, 0.7f * 0.7f);
  Frames(2);
  // Velocities 0.045 and 0.0765 of the size.
  EXPECT_NEAR(transform.GetLocalScale().Y, 0.7f * (0.7f + 0.045f + 0.0765f), 1e-5);
  // That makes 59 frames, one short of the full bounce of 60. Below, the last tap is followed by 7
  // + 53 = 60 frames, after which the bounce switches itself off.
  Frames(57);
  EXPECT_TRUE(bounce.IsEnabled());
  // Tapped again and again, also in the middle of a bounce.
  for (int taps = 0; taps < 10; ++taps) {
    bounce.Trigger();
    Frames(7);
  }
  Frames(53);
  EXPECT_FALSE(bounce.IsEnabled());
  // Exact equality matters. If a tap in mid-bounce took the squashed size as the rest size, the
  // object would shrink with each tap.
  EXPECT_EQ(transform.GetLocalScale(), rest);
}

TEST_F(MotionBehaviourTest, ABounceKeepsItsRestScaleUntilItIsReset) {
  BounceScaleBehaviour& bounce = object.AddComponent<BounceScaleBehaviour>();
  // Init remembers a scale of 1, so the later 2 is ignored and the squash gives 0.7. After the
  // reset the rest scale is 2 and the squash gives 1.4.
  bounce.Init();
  transform.SetLocalScale({2, 2, 2});
  bounce.Trigger();
  EXPECT_FLOAT_EQ(transform.GetLocalScale().X, 0.7f);
  transform.SetLocalScale({2, 2, 2});
  bounce.ResetInitialScale();
  bounce.Trigger();
  EXPECT_FLOAT_EQ(transform.GetLocalScale().X, 1.4f);
}

TEST_F(MotionBehaviourTest, APulseSwingsAroundTheRestScale) {
  PulseScaleBehaviour& pulse = object.AddComponent<PulseScaleBehaviour>();
  // For each period, the frame of a quarter of a pulse.
  for (int period : {60, 8}) {
    pulse.SetPeriodInFrames(period);
    pulse.Trigger();
    // A quarter of the period is the top of the sine, 1 + 0.1. The next quarters bring it back to
    // 1 and down to 0.9.
    Frames(period / 4);
    EXPECT_FLOAT_EQ(transform.GetLocalScale().X, 1.1f);
    Frames(period / 4);
    EXPECT_FLOAT_EQ(transform.GetLocalScale().X, 1);
    Frames(period / 4);
    EXPECT_FLOAT_EQ(transform.GetLocalScale().X, 0.9f);
  }
  // An odd period has a peak between two frames.
  pulse.SetPeriodInFrames(3);
  pulse.Trigger();
  Frames(1);
  // One frame of three is 120 degrees, so the scale is about 1.087 and not the full 1.1.
  EXPECT_FLOAT_EQ(transform.GetLocalScale().X, 1 + 0.1f * std::sin(2 * Pi / 3));
  // Periods too short to swing, and those of zero or less, must hold the rest scale exactly.
  for (int period : {1, 0, -5}) {
    pulse.SetPeriodInFrames(period);
    Frames(1);
    EXPECT_EQ(transform.GetLocalScale(), Vector3::One());
  }
}

TEST_F(MotionBehaviourTest, AJiggleEndsAsItBegan) {
  transform.SetLocalAngle(30);
  JiggleRotationBehaviour& jiggle = object.AddComponent<JiggleRotationBehaviour>();
  jiggle.Trigger();
  // The first of six half-swings takes an eighth of a second.
  Frames(4);
  EXPECT_NEAR(jiggle.GetRotation(), 35, 1e-3);
  // A trigger during a jiggle is ignored. Had it started again, 8 frames later the angle would be
  // 30, at the end of the first half-swing, and not 25 in the middle of the second.
  jiggle.Trigger();
  Frames(8);
  EXPECT_NEAR(jiggle.GetRotation(), 25, 1e-3);
  // 47 frames so far, and six half-swings of 8 frames end at 48.
  Frames(35);
  EXPECT_TRUE(jiggle.IsJiggling());
  Frames(1);
  EXPECT_FALSE(jiggle.IsJiggling());
  EXPECT_FLOAT_EQ(jiggle.GetRotation(), 30);

  for (bool wholeObject : {false, true}) {
    jiggle.Trigger();
    Frames(4);
    // Switching off the component or its whole object in mid-swing must restore the angle at once,
    // and switching on again must not carry on with the old jiggle.
    wholeObject ? object.SetActive(false) : jiggle.SetEnabled(false);
    EXPECT_FLOAT_EQ(jiggle.GetRotation(), 30);
    object.SetActive(true);
    jiggle.SetEnabled(true);
    Frames(4);
    EXPECT_FLOAT_EQ(jiggle.GetRotation(), 30);
  }
}

struct Listener : Component {
  void OnShake(ShakeDetector&) { ++Shakes; }
  int Shakes = 0;
};

TEST_F(MotionBehaviourTest, ShakingTheDeviceIsNoticedButTiltingIsNot) {
  Listener& listener = object.AddComponent<Listener>();
  object.AddComponent<ShakeDetector>().ShakeDetected.Add<&Listener::OnShake>(listener);
  // The fixed step matches the frame, so fixed updates keep pace with the frames counted here.
  Time::SetFixedStep(1.0f / 64);
  Frames(5);
  // The same strength in another direction is how a tilt looks. The 2.5 further down is a real
  // shake.
  InputSystem::Get().SetAcceleration({-1, 0, 0});
  Frames(5);
  EXPECT_EQ(listener.Shakes, 0);
  InputSystem::Get().SetAcceleration({2.5f, 0, 0});
  Frames(3);
  EXPECT_GE(listener.Shakes, 2);
  InputSystem::Get().SetAcceleration({0, -1, 0});
  Frames(2);
  // The jump back from 2.5 may itself still count as shaking, so two frames pass before counting
  // starts afresh.
  listener.Shakes = 0;
  Frames(5);
  EXPECT_EQ(listener.Shakes, 0);
}

}  // namespace
