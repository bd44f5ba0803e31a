/*
 * Checks the levers, pendulums and springs that turn, scale or stretch an object, mostly by
 * comparing single steps with results worked out by hand and then running many steps to see where
 * things settle. A push changes a velocity, a spring may cut that velocity to an energy limit, and
 * a later Apply call turns it into motion. No frames are run here: the tests call each step
 * themselves, so the order of calls is the order of the physics.
 */
#include "playset/core/motion/ForceRouting.h"
#include "playset/core/rotation/Pendulum.h"
#include "playset/core/rotation/RotationSpring.h"
#include "playset/core/rotation/RotationSpringTarget.h"
#include "playset/core/rotation/TorqueRouting.h"
#include "playset/core/scaling/ScaleSpring.h"
#include "playset/core/scaling/StretchSpring.h"
#include "tests/playset/FingerFixture.h"

using namespace Engine;
using namespace KippoPlayset::Core;
using namespace KippoPlayset::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using SpringTest = FingerFixture;

TEST_F(SpringTest, ALeverTakesWhatIsAcrossItAndKeepsItsDirection) {
  Build("{Angles: [0, 0, 190], Components: {KippoPlayset.Core.Rotatable: {Mass: 2, LocalEndPoint: [0, 2]}}}");
  Rotatable& lever = Get<Rotatable>();
  EXPECT_FLOAT_EQ(lever.GetDegrees(), -170);
  lever.SetDegrees(0);
  // Only the part across the lever turns it, so the 50 along it is lost. The torque is 2 * 1, the
  // inertia is mass 2 times length 2 squared, and 2 / 8 gives 0.25.
  lever.ApplyForce({-1, 50});
  EXPECT_FLOAT_EQ(lever.GetAngularVelocity(), 0.25f);
  // A turn of more than half a circle per step is wrapped to the equal turn the other way, here
  // about -2.28.
  lever.SetAngularVelocity(4);
  EXPECT_FLOAT_EQ(lever.GetAngularVelocity(), 4 - 2 * Pi);
  // With no length there is nothing to divide by, so the velocity must end as 0. The direction is
  // remembered, and the later length of 3 points up again.
  lever.SetLocalLength(0);
  lever.ApplyForce({1, 0});
  EXPECT_EQ(lever.GetAngularVelocity(), 0);
  lever.SetLocalLength(3);
  EXPECT_THAT(lever.GetRadialVector(), IsAt(0, 3));
}

TEST_F(SpringTest, DriversCanCombineTheirOwnSteps) {
  Build(R"(
    Components:
      KippoPlayset.Core.Rotatable: {LocalEndPoint: [0, -2]}
      KippoPlayset.Core.Scaleable: {UnscaledSize: 2})");
  Rotatable& lever = Get<Rotatable>();
  Pendulum::ApplyGravity(lever, {0, -3});
  EXPECT_NEAR(lever.GetAngularVelocity(), 0, 1e-6) << "It hangs straight down.";
  // Energy is gravity times the height above the lowest point, plus half the squared speed: 3 * 2
  // + 0.5. Hanging still at the bottom therefore gives 0.
  EXPECT_FLOAT_EQ(Pendulum::CalculateEnergy({0, -3}, {2, 0}, {0, 1}), 6.5f);
  EXPECT_FLOAT_EQ(Pendulum::CalculateEnergy({0, -3}, {0, -2}, {}), 0);
  // From 170 to -170 the short way is 20 degrees across the half turn, not 340 back. Times the
  // length of 2 it becomes a distance along the arc.
  EXPECT_NEAR(RotationSpring::CalculateDisplacement(-170, 170, 2), 2 * 20 * DegreesToRadians, 1e-5);

  Scaleable& size = Get<Scaleable>();
  for (float limit : {0.0f, 0.5f, 100.0f}) {
    // Both objects start with a linear speed of 4, an energy of 8. A limit of 0 means no limit,
    // 100 is too high to matter, and only 0.5 cuts.
    const float most = limit == 0.5f ? limit : 8;
    lever.SetAngularVelocity(2);
    RotationSpring::ApplyEnergyLimit(lever, 5, 0, limit, false);
    EXPECT_NEAR(RotationSpring::CalculateEnergy(0, lever.GetLinearVelocity(), 5), most, 1e-4) << limit;
    size.SetDistanceVelocity(4);
    ScaleSpring::ApplySpringLimit(size, 5, 0, limit);
    EXPECT_NEAR(ScaleSpring::CalculateEnergy(0, size.GetDistanceVelocity(), 5), most, 1e-4) << limit;
  }
}

TEST_F(SpringTest, ARotationSpringTakesTheShortWayAndComesToRest) {
  // With the parent at 40 degrees a local rest angle would settle at 210, so reaching 170 shows
  // that the global setting is used. With the parent at 0 both readings agree.
  for (bool isGlobal : {false, true}) {
    Build(Format(R"(
      Angles: [0, 0, {0}]
      Children:
        - Name: Arm
          Components:
            KippoPlayset.Core.Rotatable:
              Mass: 2
            KippoPlayset.Core.RotationSpring:
              Stiffness: 0.2
              Damping: 0.3
              RestAngle: 170
              GlobalRestAngle: {1})",
                 isGlobal ? 40 : 0, isGlobal ? "true" : "false"));
    Rotatable& arm = Get<Rotatable>("Arm");
    arm.SetGlobalDegrees(-170);
    Get<RotationSpring>("Arm").ApplySpring();
    // The arm is 20 degrees off, and 20 * 0.2 / 2 gives a step of 2 degrees, across the half turn.
    // Damping takes nothing yet, as the arm started at rest.
    EXPECT_NEAR(arm.GetGlobalDegrees(), -172, 1e-3f);
    for (int i = 0; i < 100; ++i) Get<RotationSpring>("Arm").ApplySpring();
    EXPECT_NEAR(arm.GetGlobalDegrees(), 170, 1e-2f);
  }
}

TEST_F(SpringTest, APushThatIsRoutedToASpringIsCutToItsLimit) {
  Build(R"(
    Components:
      KippoPlayset.Core.Rotatable: {}
      KippoPlayset.Core.RotationSpring: {Stiffness: 2, RotationLimit: 30}
      KippoPlayset.Core.TorqueRouting: {Target: .}
      KippoPlayset.Core.ForceRouting: {Target: .})");
  Rotatable& arm = Get<Rotatable>();
  // The fastest start that the spring can stop within 30 degrees: half the squared speed equals
  // half the stiffness times the squared angle, so the speed is the root of 2 times Pi / 6, about
  // 0.74. The torque of 0.5 stays below it and passes whole.
  const float most = std::sqrt(2.0f) * Pi / 6;
  for (auto [torque, velocity] : {std::pair(0.5f, 0.5f), {3.0f, most}, {-3.0f, -most}}) {
    arm.SetAngularVelocity(0);
    Get<TorqueRouting>().ApplyTorque(torque);
    EXPECT_NEAR(arm.GetAngularVelocity(), velocity, 1e-5f);
    arm.SetAngularVelocity(0);
    // A push to the left at the top of the upright lever turns it the positive way, hence the
    // minus sign.
    Get<ForceRouting>().ApplyForce({-torque, 0});
    EXPECT_NEAR(arm.GetAngularVelocity(), velocity, 1e-5f);
  }
}

TEST_F(SpringTest, APendulumEndsHangingAndATargetTurnsALeverAway) {
  Build(R"(
    Components:
      KippoPlayset.Core.Rotatable: {LocalEndPoint: [2, 0]}
      KippoPlayset.Core.Pendulum: {Gravity: 0.1, Damping: 0.2})");
  Rotatable& lever = Get<Rotatable>();
  Get<Pendulum>().ApplyPendulum();
  // Gravity of 0.1 across a lever of length 2 gives 0.1 / 2, clockwise.
  EXPECT_FLOAT_EQ(lever.GetAngularVelocity(), -0.05f);
  for (int i = 0; i < 200; ++i) Get<Pendulum>().ApplyPendulum();
  EXPECT_THAT(lever.GetRadialVector(), IsAt(0, -2));

  Build(R"(
    Children:
      - {Name: Lever, Components: {KippoPlayset.Core.Rotatable: {}}}
      - {Name: Hand, Position: [1, -1], Components: {KippoPlayset.Rotation.RotationSpringTarget: {Rotatable: ../Lever, Stiffness: 0.2, Damping: 0.4}}})");
  for (int i = 0; i < 100; ++i) Get<KippoPlayset::Rotation::RotationSpringTarget>("Hand").UpdateTarget();
  // Seen from the Hand at 1,-1 the Lever lies towards -1,1, and the angle of that direction is 135
  // degrees.
  EXPECT_NEAR(Get<Rotatable>("Lever").GetDegrees(), 135, 0.01f);
}

TEST_F(SpringTest, AStretchKeepsItsAreaAndReadsBackAlsoWhenInverted) {
  for (bool isInverted : {false, true}) {
    Build(std::string("Components: {KippoPlayset.Core.Stretchable: {UnstretchedSize: 2, IsInverted: ") +
          (isInverted ? "true}}" : "false}}"));
    Stretchable& jelly = Get<Stretchable>();
    jelly.SetStretchDistance(1);
    // A scale of 0 is refused and leaves the stretch as it was. Distance 1 on a size of 2 makes
    // the height 1.5, and the width 1 / 1.5 keeps the area at 1.
    jelly.SetStretchScale(0);
    EXPECT_EQ(jelly.GetTransform().GetLocalScale(), Vector3(1 / 1.5f, 1.5f, 1));
    EXPECT_EQ(jelly.GetStretchDistance(), 1);
    jelly.ApplyForce({5, 1});
    // Only the upward 1 counts, divided by the size of 2. Inverting flips the answer to a push,
    // but not the scale set above.
    EXPECT_FLOAT_EQ(jelly.GetScaleVelocity(), isInverted ? -0.5f : 0.5f);
  }
}

TEST_F(SpringTest, ASizeSpringLimitsAPushAndSettlesAtItsRestOffset) {
  Build(R"(
    Components:
      KippoPlayset.Core.Scaleable: {UnscaledSize: 2, Mass: 2}
      KippoPlayset.Core.ScaleSpring: {Stiffness: 0.25, Damping: 0.2, RestOffset: 1, ScaleLimit: 2}
    Children:
      - Name: Slack
        Components: {KippoPlayset.Core.Stretchable: {}, KippoPlayset.Core.StretchSpring: {StretchLimit: 2}}
      - Name: Point
        Components: {KippoPlayset.Core.Stretchable: {UnstretchedSize: 0}, KippoPlayset.Core.StretchSpring: {Stiffness: 1}})");
  Scaleable& ball = Get<Scaleable>();
  ball.SetScaleDistance(1);
  Get<ScaleSpring>().ApplyForce({0, 50});
  // Unlimited, the push would give 25. The limit allows the energy of a stretch of 2, which is 0.5
  // * 0.25 * 4 = 0.5, and so a speed of 1.
  EXPECT_FLOAT_EQ(ball.GetDistanceVelocity(), 1);
  Get<ScaleSpring>().ApplySpring();
  Get<ScaleSpring>().ApplySpring();
  // The first step only loses a fifth of its speed to damping. The second is damped to 0.64 and
  // also pulled back by 0.8 * 0.25 / 2 = 0.1.
  EXPECT_FLOAT_EQ(ball.GetScaleDistance(), 1 + 0.8f + (0.64f - 0.1f));
  for (int i = 0; i < 200; ++i) Get<ScaleSpring>().ApplySpring();
  EXPECT_THAT(ball.GetTransform().GetLocalScale(), IsAt(1.5, 1.5));

  // Slack names a limit but no stiffness, and the whole push of 50 gets through. Point has a size
  // of 0, by which no distance can be turned into a scale, so it stays at 1.
  for (auto [name, scale] : {std::pair("Slack", 51.0f), {"Point", 1.0f}}) {
    Get<StretchSpring>(name).ApplyForce({0, 50});
    Get<StretchSpring>(name).ApplySpring();
    EXPECT_FLOAT_EQ(Get<Stretchable>(name).GetStretchScale(), scale);
  }
}

}  // namespace
