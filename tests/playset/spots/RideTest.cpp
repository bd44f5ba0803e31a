/*
 * Drives moving parts through fingers, pieces and elapsed frames and checks where they come to
 * rest. The scenes come from inline text or templates; what BuildSpot makes is reached with Part,
 * what Build makes with At and Get. A test gives its input first, then lets time pass with Wait or
 * RunFrames, and then compares positions, angles or the shown child, so an expectation holds just
 * for the moment at which it stands. Log entries a test provokes are counted through log.Take().
 */
#include "playset/scene/common/SlidingPanel.h"
#include "playset/scene/common/Spinner.h"
#include "playset/scene/periodic/PeriodicBobDriver.h"
#include "playset/scene/toggles/Toggle.h"
#include "playset/scene/vehicles/VehicleDragger.h"
#include "tests/playset/spots/SpotFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

using RideTest = SpotFixture;

TEST_F(RideTest, APanelGoesToTheFarStopAndCannotBeDraggedPastIt) {
  BuildSpot("Template: templates/demo/spots/panel.yaml");
  auto& panel = Part<Spots::Common::SlidingPanel>("Shutter");
  Down(0, {-1, 2});
  // Up comes at the place of Down, so this is a tap and no drag. The panel must still run to its
  // end by itself and knock there.
  Up(0, {-1, 2});
  Wait(1);
  EXPECT_EQ(panel.GetProgress(), 1);
  EXPECT_GT(VolumeOf("Sounds/Knock"), 0.1);
  // Finger 0 takes the open panel at x 1 while the panel stands at 1.05, and pulls four units on.
  // The panel stays where it is, since this is its stop.
  Down(0, {1, 2});
  Move(0, {5, 4});
  Wait(0.3f);
  EXPECT_THAT(Part<Core::Moveable>("Shutter").GetPosition(), IsAt(1.05, 1.85));
  // The panel keeps its distance of 0.05 from the finger, so a finger at -0.05 puts it at 0. That
  // is half way, and there it is not stopped.
  Move(0, {-0.05f, 4});
  Wait(0.3f);
  EXPECT_NEAR(panel.GetProgress(), 0.5, 0.01);
  EXPECT_FALSE(panel.IsStopped());
}

TEST_F(RideTest, AWheelIsTurnedByWhatPassesNearAndHeldAtItsLimit) {
  BuildSpot("Position: [0, -4], Template: templates/demo/spots/wheel.yaml");
  auto& wheel = Part<Core::Rotatable>("Blades");
  Put(SocketAt("Air"), {4, 3});
  Wait(1);
  EXPECT_EQ(wheel.GetAngularVelocity(), 0);
  // Five units further left than the piece that left the wheel at rest, and now near enough to
  // turn it.
  Put(SocketAt("Air"), {-1, 3});
  Wait(1);
  EXPECT_GT(wheel.GetAngularVelocity(), 0.02);

  // However light it is.
  wheel.SetAngularVelocity(-1);
  // One frame is enough to hold it. The speed of -1 is first cut to 15 degrees, about 0.262
  // radians, and then loses a hundredth, which leaves about -0.259. In the other order the result
  // would be -0.262 and miss the tolerance.
  RunFrames();
  EXPECT_NEAR(wheel.GetAngularVelocity(), -15 * DegreesToRadians * 0.99, 1e-4);
}

TEST_F(RideTest, ASpinningRotatableRunsDownAndTogglesAtEachInterval) {
  BuildSpot(
      R"(Components: {KippoPlayset.Spots.Common.SpinningRotatableDriver: {AirSocket: //Pan/World/Air, HandSocket: //Pan/World/Hand}},
    Children: [
      {Name: Wheel, Angle: 20, Components: {KippoTouch.TouchArea: {Camera: //Camera}, KippoPlayset.Core.Rotatable: {}, KippoPlayset.Core.Grabbable: {}, KippoPlayset.Spots.Common.SpinningRotatable: {}}},
      {Name: Lamp, Components: {KippoPlayset.Toggles.Toggle: {}, KippoPlayset.Toggles.ToggleWithRotation: {Rotatable: ../Wheel, RotationInterval: 45}},
       Children: [{Name: A}, {Name: B}, {Name: C}]}])");
  auto& wheel = Part<Core::Rotatable>("Wheel");
  // The borders lie at multiples of 45 degrees and do not count from the starting angle of 20, or
  // B would wait until 65. From 45.5 to 46.5 no border is crossed, so B must stay; 90.5 is past
  // the second one and brings C.
  for (auto [degrees, shown] : {std::pair{44.5f, "A"}, {45.5f, "B"}, {46.5f, "B"}, {90.5f, "C"}}) {
    wheel.SetDegrees(degrees);
    RunFrames();
    EXPECT_TRUE(Part(std::string("Lamp/") + shown).IsActive()) << degrees;
  }
  // Starts from 90.5 degrees. The wheel must get past 120 and yet lose more than a quarter of its
  // speed on the way.
  wheel.SetAngularVelocity(0.02f);
  Wait(1);
  EXPECT_GT(wheel.GetDegrees(), 120);
  EXPECT_LT(wheel.GetAngularVelocity(), 0.015);
}

TEST_F(RideTest, AToggleTurnsForAnArrivalOrATouchButNotForADeparture) {
  BuildSpot(
      R"(Template: templates/playset/socket.yaml, Children: [{Name: Lamp, Position: [5, 0], Components: {
      KippoPlayset.Toggles.Toggle: {}, KippoPlayset.Toggles.ToggleOnAttach: {Socket: ..},
      Engine.BoxCollider: {Size: [2, 2]}, KippoPlayset.Core.PassiveTouchSensor: {}, KippoPlayset.Toggles.ToggleOnPassiveTouch: {}},
    Children: [{Name: A}, {Name: B}, {Name: C}]}])");
  // The piece comes into the socket, which turns the lamp from A to B, and leaves it for the air.
  // If leaving counted too, C would show already.
  SocketAt("Air").Attach(&Put(SocketAt("It")));
  Down(0, {-5, 0});
  EXPECT_TRUE(Part("Lamp/B").IsActive());
  // The collider is 2 wide and sits at x 5, so it reaches from 4 to 6. The first finger, at -5,
  // missed it and changed nothing.
  Down(1, {5, 0});
  EXPECT_TRUE(Part("Lamp/C").IsActive());
}

TEST_F(RideTest, ADriverWithoutItsPartWarnsOnce) {
  BuildSpot("Components: [KippoPlayset.Spots.Common.SpringRideDriver]");
  RunFrames(5);
  // Five frames have run, so a driver that complained in every frame would leave five entries
  // here.
  EXPECT_EQ(log.Take().size(), 1u);
}

TEST_F(RideTest, TheNewestFingerDrivesACartAndItsWheelsRoll) {
  BuildSpot("Position: [0, -4], Template: templates/demo/spots/cart.yaml");
  Pieces::IPiece& rider = Put(SocketAt("It/Cart/Body/RearSeat"), {-1.6f, -2.6f});
  Wait(2);
  // The two seconds let the loaded body settle. It comes to rest at -0.02 / 0.5 = -0.04.
  EXPECT_NEAR(Part<Core::Moveable>("Cart/Body").GetLocalPosition().Y, -0.02 / 0.5, 0.005);
  Down(0, {-1.6f, -1.8f});
  // The finger goes 0.52 to the left and the cart with it. The rear wheel turns by one radian on
  // that way, as a wheel of radius 0.52 does when it rolls without slipping.
  Move(0, {-2.12f, -1.8f});
  Wait(1);
  EXPECT_THAT(Part<Core::Moveable>("Cart").GetLocalPosition(), IsAt(-0.52, 0));
  EXPECT_NEAR(Part<Core::Rotatable>("Cart/RearWheel").GetRadians(), 1, 0.01);

  Down(1, {1.5f, -2.8f});
  EXPECT_FALSE(Core::GrabbableUtil::IsGrabbed(rider));
  // Finger 0 is still down, but the cart now follows finger 1. That one moves 7.5 units, which
  // would take the cart from -0.52 to 6.98; it is held at 3.6.
  Move(1, {9, -2.8f});
  Wait(1);
  EXPECT_THAT(Part<Core::Moveable>("Cart").GetLocalPosition(), IsAt(3.6, 0));
}

TEST_F(RideTest, ALidRisesWithItsDockAndFallsAfterIt) {
  Build(R"(
    Children:
      - {Name: Dock, Components: [KippoPlayset.Rigs.MoveableDock]}
      - Name: Lid
        Position: [0, 1]
        Components: {KippoPlayset.Core.Moveable: {}, KippoPlayset.Spots.Vehicles.VehiclePipeSocketAnchor: {Dock: ../Dock}})");
  // Puts the dock somewhere and calls UpdateDock itself, without running frames, so that the lid
  // can be checked after an exact number of steps. The lid keeps its height from one call to the
  // next.
  auto lidAfter = [&](Vector2 dock, int steps) {
    At("Dock").GetTransform().SetPosition(dock);
    while (steps--) Get<Rigs::IDock>("Dock").UpdateDock();
    return Get<Core::Moveable>("Lid").GetPosition();
  };
  // The lid belongs one unit above the dock. It follows sideways at once but sinks slowly: after
  // one step it has gone from 1 to 0.99, and 30 steps later it lies at -1 + 1 = 0. When the dock
  // rises, a single step lifts it.
  EXPECT_THAT(lidAfter({2, -1}, 1), IsAt(2, 0.99));
  EXPECT_THAT(lidAfter({2, -1}, 30), IsAt(2, 0));
  EXPECT_THAT(lidAfter({2, 0}, 1), IsAt(2, 1));
}

TEST_F(RideTest, AChuteDeliversItsRiderUnlessItIsTakenAway) {
  // The first tangent has no length.
  BuildSpot(
      "Position: [0, -4], Template: templates/playset/spots/chute.yaml, "
      "With: {Drawing: pictures/glimmet/chute.svg}, Override: {Run/StartControl: {Position: [-1.7, 5.7]}}");
  // Counted before the first ride, so that anything a broken-off ride leaves behind below Run
  // shows as a higher number.
  size_t objects = Part("Run").GetChildCount();
  Sockets::Socket& entry = SocketAt("It/Run/SlideSocket");
  // The piece is taken away before a frame has run, after one frame, and well into the ride. Five
  // frames later it must still be in the hand, not pulled back.
  for (int frames : {0, 1, 20}) {
    Pieces::IPiece& piece = Put(entry);
    RunFrames(frames);
    SocketAt("Hand").Attach(&piece);
    RunFrames(5);
    EXPECT_EQ(HolderOf(piece), &SocketAt("Hand")) << frames;
    EXPECT_EQ(Part("Run").GetChildCount(), objects) << frames;
    Manager().StashPiece(&piece);
  }
  // Snatched and put back before its carrier has come, there or into another entry, it waits for that one.
  for (Sockets::Socket* other : {&entry, Part("Run").GetComponentsInChildren<Sockets::Socket>().back()}) {
    Pieces::IPiece& piece = Put(entry);
    SocketAt("Hand").Attach(&piece);
    other->Attach(&piece);
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("Socketable Block is already sliding!")));
    // Time for the whole ride. The piece then lies on the floor beyond x 3, though the chute
    // begins at -1.7, so it was carried through and not just dropped at the entry.
    Wait(4);
    EXPECT_EQ(HolderOf(piece), &SocketAt("Floor"));
    EXPECT_GT(PositionOf(piece).X, 3);
  }
}

TEST_F(RideTest, ABobSwingsAboutItsPlaceEitherWay) {
  BuildSpot(
      "Position: [1, 2], Components: {KippoPlayset.Core.Moveable: {}, "
      "KippoPlayset.Spots.PeriodicMotion.PeriodicBobDriver: {BobWave: {Amplitude: 0.5, Frequency: 1}}}");
  auto& bob = Part<Spots::PeriodicMotion::PeriodicBobDriver>();
  for (bool isFlipped : {false, true}) {
    bob.EnableBob(isFlipped);
    // Also after years.
    bob.SetFrameCount(120ll << 26);
    // The count just set is 8,053,063,680, more than 32 bits hold, and floats of that size lie 512
    // apart. The swing must still be exact to the frame: the bob stands at 2 + 0.5, or flipped at
    // 2 - 0.5.
    RunFrames(31);
    EXPECT_THAT(Part<Core::Moveable>().GetPosition(), IsAt(1, isFlipped ? 1.5 : 2.5));
  }
}

TEST_F(RideTest, AToggleShowsOneChildAndNeverRepeatsByChance) {
  Build(R"(
    Children:
      - {Name: Cycle, Components: {KippoPlayset.Toggles.Toggle: {StartingIndex: 2}}, Children: [{Name: A}, {Name: B}, {Name: C}]}
      - {Name: Chance, Components: {KippoPlayset.Toggles.Toggle: {Mode: Random}}, Children: [{Name: A}, {Name: B}]}
      - {Name: Single, Components: {KippoPlayset.Toggles.Toggle: {Mode: Random}}, Children: [{Name: A}]})");
  RunFrames();
  // The toggle starts at index 2, which is C, so the next step has to wrap round to A.
  Get<Toggles::Toggle>("Cycle").ToggleNext();
  EXPECT_TRUE(At("Cycle/A").IsActive() && !At("Cycle/B").IsActive() && !At("Cycle/C").IsActive());
  // With two children, never repeating means strict alternation. That makes the outcome certain in
  // spite of the random mode.
  for (int i = 0; i < 10; ++i) {
    bool wasA = At("Chance/A").IsActive();
    Get<Toggles::Toggle>("Chance").ToggleNext();
    EXPECT_EQ(At("Chance/B").IsActive(), wasA);
  }
  // There is no other child to change to, so the choice must come back with the one index there
  // is.
  EXPECT_EQ(Get<Toggles::Toggle>("Single").RandomChild(true), 0);
}

}  // namespace

}  // namespace KippoPlayset::Testing
