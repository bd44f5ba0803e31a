/*
 * Lets the vehicle or a finger meet things on the road and checks that the reaction comes the
 * right number of times. Bursts are counted through the active objects of a pool in the scene,
 * sounds by name, and loose props by the layer they are on. The tests on knocked and dragged props
 * use the layer to tell whether a prop is out of the vehicle's way. Counts cover only what is
 * active at that moment, so the waits and drives before a check are part of it.
 */
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/road/props/RoadObject2D.h"
#include "tests/playsets/kestrow/road/RoadsideFixture.h"
#include "utils/pools/SceneObjectPool.h"

namespace Kestrow::Driving {
namespace {

using namespace Engine;
using Kestrow::Physics::RoadObject2D;

struct SurpriseTest : RoadsideFixture {
  // Takes the pool found below the scene root and uses it unchecked, so the scene must hold one.
  int CountEffects() const {
    return At().GetComponentInChildren<KippoUtils::SceneObjectPool>()->GetActiveCount();
  }
  std::string GetLayer() const { return Kestrow::LayerMask::LayerToName(At("Thing").GetLayer()); }
};

TEST_F(SurpriseTest, APresentBurstsOnceThoughAWholeVehicleArrivesAtOnce) {
  StartDriving();
  Motor().SetTouchEnabled(false);
  DriveTo(20);
  // Built right on top of the vehicle, so that several of its parts can touch the present in the
  // same step. The pool has room for five, so a second burst would show in the count.
  Build(
      "{Name: Thing, Template: templates/kestrow/road/props/present.yaml, Scale: 4, Components: "
      "{Kestrow.Driving.Interactive.Present: {WaterSplashPoolSize: 5}}}",
      &At())
      .GetTransform()
      .SetPosition(Vehicle().GetPosition());
  Wait(0.3f);
  EXPECT_EQ(CountEffects(), 1);
  EXPECT_EQ(CountPlaying("poof"), 1);
  EXPECT_EQ(At("Thing").GetTransform().GetLocalScale(), Vector3());
}

TEST_F(SurpriseTest, APuddleSplashesForEveryTapButNotForEveryStepOrAParkedVehicle) {
  Start("props/puddle", {31.5f, 0});
  Wait(1);
  EXPECT_EQ(CountEffects(), 0);
  Tap({32, 0});
  // No time passes between the two taps, so both splashes are still active when they are counted.
  Tap({32, 0});
  EXPECT_EQ(CountEffects(), 2);
  ParkAt(10);
  DriveTo(31.2f);
  // The splashes of the taps have ended on the way, and the arrival adds just one, however many
  // steps it takes.
  EXPECT_EQ(CountEffects(), 1);
  EXPECT_EQ(CountPlaying("puddle"), 1);
}

TEST_F(SurpriseTest, ACupcakeCoversTheDriverOfEveryVehicleOnceFromEitherSide) {
  Start("props/cupcake", {55, 0});
  for (auto [name, type] : EnumNames<VehicleType>::Values) {
    if (type == VehicleType::Unknown) continue;
    ChangeTo(type);
    for (float direction : {1.0f, -1.0f}) {
      // With the cake at 55, direction 1 goes from 30 to 60 and direction -1 from 80 to 50, so
      // both runs pass over it.
      ParkAt(55 - 25 * direction);
      ParticleEmitter& crumbs = Find<ParticleEmitter>();
      int bursts = 0;
      // Runs during the drive. Clearing the crumbs at once keeps one burst from being counted
      // again at the next call, while a second burst would still raise the number.
      DriveTo(55 + 5 * direction, [&] {
        bursts += crumbs.GetCount() > 0;
        crumbs.Clear();
      });
      EXPECT_EQ(bursts, 1) << name << " " << direction;
      EXPECT_EQ(Driver().GetState(), DriverState::VehicleCupcake) << name;
      // The emitter's right side points along the drive: +1 to the right, -1 to the left.
      EXPECT_NEAR(crumbs.GetTransform().GetRight().X, direction, 0.01f) << name;
    }
  }
  Wait(2);
  EXPECT_EQ(At("Thing/Cake").GetTransform().GetLocalScale(), Vector3::One());
}

TEST_F(SurpriseTest, APropIsKnockedOffTheRoadAndDraggedBack) {
  Start("props/ball", {36, 0.38f});
  RoadObject2D& ball = Find<RoadObject2D>();
  float highest = 0;
  // The ball starts at 0.38, and its peak is followed on the way, as it may be down again when the
  // drive ends.
  DriveTo(40, [&] { highest = std::max(highest, PositionOf(ball).Y); });
  EXPECT_GT(highest, 0.7f);
  EXPECT_EQ(GetLayer(), "LeftRoad");
  ParkAt(30);
  RunUntil([&] { return ball.HasLeftRoad(); });
  // 0.36 is the radius of the ball, so a centre at 0.21 means that its lower edge lies 0.15 below
  // zero.
  EXPECT_NEAR(PositionOf(ball).Y, 0.36f - 0.15f, 0.03f);

  // Let go inside the vehicle, it stays out of its way.
  ParkAt(PositionOf(ball).X - 2);
  Wait(1);
  Press(PositionOf(ball));
  Move(Middle());
  // Holds the finger still for a second so that the ball can catch up with it before it is let go.
  Wait(1);
  Release(Middle());
  Wait(1);
  EXPECT_NEAR(PositionOf(ball).X, Middle().X, 0.6f);
  EXPECT_EQ(GetLayer(), "LeftRoad");
  // Only with the vehicle gone may the ball return to the Prop layer. Doing so while it overlaps
  // the vehicle would put it in the way.
  ParkAt(20);
  Wait(0.1f);
  EXPECT_EQ(GetLayer(), "Prop");
}

TEST_F(SurpriseTest, APropThatIsFixedWhereItRestsRefusesTheFinger) {
  Start("props/crate", {36, 0.3f});
  // The crate under test is this second one, dropped from y = 1 with its own setting. The one from
  // Start stands at 36.
  auto& crate = *Build(
                     "{Template: templates/kestrow/road/props/crate.yaml, Position: [32, 1], Components: "
                     "{Kestrow.Physics.RoadObject2D: {KinematicOnSleep: true}}}",
                     &At())
                     .GetComponent<RoadObject2D>();
  Wait(3);
  EXPECT_TRUE(crate.GetComponent<RigidBody>()->IsKinematic());
  // Shows that it became kinematic after it had come down, and not in mid-air.
  EXPECT_LT(PositionOf(crate).Y, 0.3f);
  Press(PositionOf(crate));
  EXPECT_FALSE(crate.IsDragging());
}

}  // namespace
}  // namespace Kestrow::Driving
