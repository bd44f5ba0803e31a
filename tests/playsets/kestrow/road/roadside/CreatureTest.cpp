/*
 * Puts one roadside creature at a time beside the road, then drives, parks or taps near it and
 * checks its state, place or particles as time runs on. The tests begin with Start, which takes
 * the thing to build and its position; after that they look it up by its type or under the name
 * Thing. Parking far off and coming back makes a new pass, and the waits in between let a reaction
 * end so that the next check sees a new one.
 */
#include "playsets/kestrow/road/creatures/Bystander.h"
#include "playsets/kestrow/road/creatures/Dandelions.h"
#include "playsets/kestrow/road/creatures/LeafMove.h"
#include "playsets/kestrow/road/creatures/Pigeon.h"
#include "playsets/kestrow/road/creatures/Turtle.h"
#include "tests/playsets/kestrow/road/RoadsideFixture.h"

namespace Kestrow::Driving::Interactive {
namespace {

using CreatureTest = RoadsideFixture;

TEST_F(CreatureTest, AGoatJumpsOnceForEachPassAndForEveryTap) {
  Start("creatures/goat", {31.8f, 0.2f});
  auto jumps = [&] { return Find<Goat>().GetCurrentState() == Goat::State::Hit; };
  EXPECT_TRUE(jumps());
  Wait(1.5f);
  EXPECT_FALSE(jumps());
  Tap({31.8f, 0.8f});
  EXPECT_TRUE(jumps());
  // The jump of the tap has to end out of reach of the vehicle. Otherwise the check after DriveTo
  // could pass on that old jump instead of on a new one.
  ParkAt(20);
  Wait(1.5f);
  EXPECT_FALSE(jumps());
  DriveTo(30);
  EXPECT_TRUE(jumps());
}

// The fastest vehicle at full speed, from either side.
TEST_F(CreatureTest, AGoatIsSeenToJumpAtAnySpeed) {
  Start("creatures/goat", {100, 0.2f});
  ChangeTo(VehicleType::RaceCar);
  for (float from : {30.0f, 170.0f}) {
    ParkAt(from);
    Wait(2);
    // The sign turns the gas towards the goat at 100: from 30 it is +1, from 170 it is -1.
    Motor().Gas(Engine::Sign(100 - from));
    RunUntil([&] { return Find<Goat>().GetCurrentState() == Goat::State::Hit; });
    // Guards the test itself: a jump in view proves little if the vehicle came slowly.
    EXPECT_GT(std::abs(Speed()), 13);
    // A quarter of a second into the jump the goat must still be within half a view's width of the
    // middle of the view.
    Wait(0.25f);
    EXPECT_LT(std::abs(100 - View().Center.X), View().Extents.X) << from;
  }
}

TEST_F(CreatureTest, DandelionsShedTheirSeedsOnceOverAParkedVehicle) {
  Start("creatures/dandelions", {30.2f, 0.2f});
  EXPECT_GT(Find<Engine::ParticleEmitter>().GetCount(), 0u);
  // The vehicle does not move in these four seconds, so an empty emitter and Idle show that its
  // mere presence does not keep the seeds coming.
  Wait(4);
  EXPECT_EQ(Find<Dandelions>().GetCurrentState(), Dandelions::State::Idle);
  EXPECT_EQ(Find<Engine::ParticleEmitter>().GetCount(), 0u);
}

TEST_F(CreatureTest, ALeafFallsAndHangsAgain) {
  Start("creatures/leaf", {33, 2});
  // A reference, so later reads follow the moving leaf. Its local position is zero while it hangs.
  const Engine::Transform& leaf = Find<LeafMove>().GetTransform();
  EXPECT_EQ(leaf.GetLocalPosition(), Engine::Vector3());
  DriveTo(35);
  ParkAt(40);
  // Waits for a fall of almost four units. Without this, the check for zero below would also pass
  // for a leaf that never came loose.
  RunUntil([&] { return leaf.GetLocalPosition().Y < -3.9f; });
  Wait(1);
  EXPECT_EQ(leaf.GetLocalPosition(), Engine::Vector3());

  // Over a parked vehicle it falls again and again, and swings to and fro without a jerk.
  ParkAt(33);
  for (int frame = 0; frame < 600; ++frame) {
    const float before = leaf.GetLocalAngle();
    RunFrames();
    // Compares the angle across a single frame. ASSERT ends the test at the first jerk, where
    // EXPECT could report hundreds of them.
    ASSERT_LT(std::abs(Engine::DeltaAngle(before, leaf.GetLocalAngle())), 10);
  }
}

TEST_F(CreatureTest, APigeonFliesTheWayItFacesAndReturnsOnlyUnseen) {
  Start("creatures/pigeon", {36, 0});
  Pigeon& pigeon = Find<Pigeon>();
  // Half a turn about the upright axis makes it face left, so from x = 36 it has to end up below
  // 35.
  pigeon.GetTransform().SetAngles({0, 180, 0});
  // Taken before the flight: the feathers add one child for a while, and the count must be back to
  // this at the end.
  size_t objects = At().GetChildCount();
  ParkAt(34.5f);
  Wait(2);
  EXPECT_EQ(At().GetChildCount(), objects + 1) << "the feathers";
  EXPECT_GT(PositionOf(pigeon).Y, 2);
  EXPECT_LT(PositionOf(pigeon).X, 35);
  Wait(6);
  // Eight seconds after the vehicle came, the pigeon is still held in Reset. Only when the vehicle
  // goes to 50 may it stand at 36 again.
  EXPECT_EQ(pigeon.GetCurrentState(), Pigeon::State::Reset);
  ParkAt(50);
  Wait(0.2f);
  EXPECT_EQ(pigeon.GetCurrentState(), Pigeon::State::Standing);
  EXPECT_EQ(PositionOf(pigeon), Vector2(36, 0));
  EXPECT_EQ(At().GetChildCount(), objects);
}

TEST_F(CreatureTest, ATurtleHidesUntilTheVehicleHasGoneOrItIsTapped) {
  Start("creatures/turtle", {31.2f, 0.2f});
  Turtle& turtle = Find<Turtle>();
  EXPECT_EQ(turtle.GetCurrentState(), Turtle::State::Walking);
  Wait(4);
  EXPECT_EQ(turtle.GetCurrentState(), Turtle::State::Hide);
  // Aims at where the turtle is now, as it has walked since the start.
  Tap(PositionOf(turtle) + Vector2(0, 0.3f));
  Wait(0.6f);
  EXPECT_EQ(turtle.GetCurrentState(), Turtle::State::Walking);
  // Time near the vehicle to hide once more. This time it is the vehicle's leaving, not a tap,
  // that must have it walking.
  Wait(3);
  ParkAt(20);
  Wait(0.6f);
  EXPECT_EQ(turtle.GetCurrentState(), Turtle::State::Walking);
}

TEST_F(CreatureTest, ATurtleFollowsItsTileAndTurnsAtItsEnd) {
  Start("creatures/turtle", {59.5f, 9.7f}, "[[-20, 0], [50, 0], [60, 10]]");
  Engine::Clone(At("Trip/Road"), &At()).GetTransform().SetPosition({80, 10});
  Wait(15);
  Vector2 position = PositionOf(Find<Turtle>());
  EXPECT_LT(position.X, 59);
  // The last stretch climbs one for one from (50, 0) to (60, 10), so the road's height is x - 50
  // and the turtle keeps 0.2 above it: at x = 57 it must be at 7.2.
  EXPECT_NEAR(position.Y, position.X - 50 + 0.2f, 0.02f);
  // An upward part above 0.99 allows Thing a tilt of about 8 degrees, although the road here
  // climbs at 45.
  EXPECT_GT(At("Thing").GetTransform().GetUp().Y, 0.99f);
}

}  // namespace
}  // namespace Kestrow::Driving::Interactive
