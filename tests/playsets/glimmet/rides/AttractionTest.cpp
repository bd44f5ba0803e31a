/*
 * Builds one ride per test from its template and checks how it moves when pieces sit down, when
 * fingers pull or tap it, or when its speed is set by hand. A test starts with BuildRide, because
 * Seat, Position and Velocity look parts up by their path in the ride that was built. Motion that
 * swings or decays is measured with RangeOf, which runs the frames itself, so each call also moves
 * the scene on and the order of the expectations matters.
 */
#include "engine/lines/Polyline.h"
#include "playset/scene/effects/ParallaxParticles.h"
#include "playsets/glimmet/cowboy/CowboyGrolleDriver.h"
#include "tests/playset/spots/SpotFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

using Core::Moveable, Core::Rotatable;

struct AttractionTest : SpotFixture {
  // It stands at 0, -6; `more` are further members of its object.
  void BuildRide(const std::string& name, const std::string& more = "") {
    // `more` is spliced in behind a comma, so it has to be whole members such as "Override:
    // {...}", not a bare value.
    BuildSpot("Position: [0, -6], Template: templates/glimmet/attractions/" + name + ".yaml, " + more);
  }
  Pieces::IPiece& Seat(const std::string& path) {
    // Paths are given relative to the ride, which is called It. The piece is put exactly where the
    // socket is, and is returned so that the test can unseat it later.
    Sockets::Socket& seat = SocketAt("It/" + path);
    return Put(seat, seat.GetPosition());
  }
  void Unseat(Pieces::IPiece& piece) { Manager().StashPiece(&piece); }
  // Values are local to the part's parent, while fingers are placed in the scene: a car at local
  // height 1.32 is touched near -6 + 1.32 = -4.68.
  Vector2 Position(const std::string& path) const { return Part<Moveable>(path).GetLocalPosition(); }
  Vector2 Velocity(const std::string& path) const { return Part<Moveable>(path).GetLocalVelocity(); }
  // The least and the greatest that a value is in so many frames.
  Vector2 RangeOf(int frames, const std::function<float()>& value) {
    // The range starts inside out, so the first sample sets both ends. With no frames it stays
    // that way.
    Vector2 range(INFINITY, -INFINITY);
    for (int i = 0; i < frames; ++i) {
      // The frame comes before the sample, so the state at the time of the call is not part of the
      // range.
      RunFrames();
      range = {std::min(range.X, value()), std::max(range.Y, value())};
    }
    return range;
  }
};

TEST_F(AttractionTest, ASecondRiderLeavesTheCarouselAtItsSpeed) {
  BuildRide("carousel");
  Pieces::IPiece& first = Seat("Left/Seat");
  // No frame has run since the rider sat down, so the starting speed has to be given at once.
  EXPECT_THAT(Velocity("Left"), IsAt(0, 0.005));
  // The range is compared as a point: 3.5 is the least height and 5.2 the greatest.
  EXPECT_THAT(RangeOf(300, [&] { return Position("Right").Y; }), IsAt(3.5, 5.2));
  Vector2 before = Velocity("Right");
  Seat("Right/Seat");
  // A second rider must neither restart nor hasten the ride. The two sides go opposite ways at the
  // same speed.
  EXPECT_EQ(Velocity("Right"), before);
  EXPECT_EQ(Velocity("Left"), -before);
  Unseat(first);
  Wait(2);
  // The second rider is still aboard, which is enough to keep the ride at its running speed.
  EXPECT_NEAR(Velocity("Left").Length(), 0.022, 0.002);
}

TEST_F(AttractionTest, ARiddenCarouselGoesOnAfterAFingerHeldItStill) {
  BuildRide("carousel");
  Seat("Left/Seat");
  Down(0, {2.3f, -2.4f});
  // The finger pulls by 0.4 and then rests for a second, which takes the speed away. With the
  // rider still seated it has to come back after the release.
  Move(0, {2.3f, -2});
  Wait(1);
  Up(0, {2.3f, -2});
  Wait(1);
  EXPECT_GT(Velocity("Left").Length(), 0.02);
}

TEST_F(AttractionTest, ASlowCupComesBackFromItsEnd) {
  // Without friction the cup keeps its small speed, so its place after 60 frames can be worked
  // out.
  BuildRide("tea-cups",
            "Override: {BottomCup: {Position: [2.29, 1.1], "
            "Components: {Glimmet.Spots.TeaCupRide.TeaCupMovement: {Friction: 0}}}}");
  Seat("TopCup/Seat");
  RunFrames(60);
  // The cup starts 0.02 short of its end at 2.31, turns there and comes back at 0.005 a frame:
  // 2.31 - 0.285 = 2.025. The tolerance is about two frames of travel.
  EXPECT_NEAR(Position("BottomCup").X, 2.31 - 57 * 0.005, 0.011);
}

TEST_F(AttractionTest, TheCupsRunUntilTheLastRiderLeaves) {
  BuildRide("tea-cups");
  Pieces::IPiece& first = Seat("TopCup/Seat");
  Wait(2);
  Vector2 before = Velocity("MiddleCup");
  Pieces::IPiece& second = Seat("BottomCup/Seat");
  EXPECT_EQ(Velocity("MiddleCup"), before);
  Unseat(first);
  Wait(2);
  // One of two riders has left, and the cups still hold their speed. Once the other goes too, they
  // run down to almost nothing within three seconds.
  EXPECT_NEAR(Velocity("MiddleCup").Length(), 0.04, 0.002);
  Unseat(second);
  Wait(3);
  EXPECT_LT(Velocity("MiddleCup").Length(), 1e-3);
}

TEST_F(AttractionTest, ThePumpPumpsOnlyOnceItIsArmed) {
  BuildRide(
      "cowboy",
      "Override: {Rail/Pump: {Components: {Glimmet.Spots.CowboyGrolle.Pump: {VisibilityObservers: []}}}}");
  auto& cowboy = Part<Glimmet::Spots::CowboyGrolle::CowboyGrolleDriver>();
  // Gives the greatest angle of the trunk in the next 60 frames, so each call lets that time pass.
  auto swing = [&] { return RangeOf(60, [&] { return Part<Rotatable>("Figure/Trunk").GetDegrees(); }).Y; };
  Put(SocketAt("It/Rail/Pump/Plate"), {-2.4f, 0});
  // The piece's weight alone moves the pump below 3.5, yet the cowboy must get no speed from it.
  EXPECT_LT(RangeOf(120, [&] { return Position("Rail/Pump").Y; }).X, 3.5);
  EXPECT_EQ(cowboy.GetSpeed(), 0);
  EXPECT_EQ(swing(), 0);

  Down(0, {-2.4f, -3});
  Up(0, {-2.4f, -3});
  // Only float rounding is allowed, so after the tap the pump has to reach a lowest height of
  // exactly 2.6 within 20 frames.
  EXPECT_FLOAT_EQ(RangeOf(20, [&] { return Position("Rail/Pump").Y; }).X, 2.6);
  EXPECT_NEAR(cowboy.GetSpeed(), 1.1, 0.3);
  EXPECT_GT(swing(), 4);
  // One stroke is not kept up: after eight seconds the swing has shrunk from over 4 degrees to
  // under 1.5.
  Wait(8);
  EXPECT_LT(swing(), 1.5);
}

TEST_F(AttractionTest, ABumpIsAsHardAsTheCarsMeet) {
  BuildRide("bumper-cars");
  auto bump = [&](float speed) {
    // The left car starts half a step before -1.6, so that its first step crosses that point at
    // any speed. At 0.2 it goes from -1.7 to -1.5.
    Part<Moveable>("LeftCar").SetLocalPosition({-1.6f - speed / 2, 1.32f});
    Part<Moveable>("LeftCar").SetLocalVelocity({speed, 0});
    Part<Moveable>("RightCar").SetLocalPosition({1.6f, 1.32f});
    // The right car is stopped before each bump, so the speed it has afterwards comes from this
    // bump alone.
    Part<Moveable>("RightCar").SetLocalVelocity({});
    RunFrames(5);
  };
  auto hasSirens = [&] { return Part("LeftSiren/Beams").IsActive(); };
  // One child of the tip is there without any bolt and is not counted.
  auto countBolts = [&] { return Part("LeftCar/Tip").GetChildCount() - 1; };
  for (auto [speed, sound] : {std::pair{0.01f, "Low"}, {0.05f, "Medium"}, {0.2f, "High"}}) {
    // This is read before the bump, so it would also show if a softer bump had already set off the
    // louder sound.
    EXPECT_EQ(VolumeOf(std::string("Sounds/") + sound), -1) << sound;
    bump(speed);
    EXPECT_GT(VolumeOf(std::string("Sounds/") + sound), 0) << sound;
    EXPECT_GT(Velocity("RightCar").X, 0) << sound;
  }
  // Those need the engines.
  EXPECT_FALSE(hasSirens());
  EXPECT_EQ(countBolts(), 0u);

  // A rider in the car that is hit is enough: the bolts are counted on the other car.
  Pieces::IPiece& rider = Seat("RightCar/Body/Seat");
  bump(0.2f);
  EXPECT_TRUE(hasSirens());
  EXPECT_GE(countBolts(), 5u);
  Unseat(rider);
  Wait(2);
  EXPECT_FALSE(hasSirens());
  EXPECT_EQ(countBolts(), 0u);
  // The scale is compared exactly, so the body must be left with no remainder of a squash.
  EXPECT_EQ(Part("RightCar/Body").GetTransform().GetLocalScale().Y, 1);
}

TEST_F(AttractionTest, AHeldCarPushesTheOtherAndNeverPassesIt) {
  BuildRide("bumper-cars");
  Part<Moveable>("RightCar").SetLocalPosition({0.3f, 1.32f});
  Down(0, {-3, -4.2f});
  Move(0, {9, -4.2f});
  // The gap is looked at after every frame, so the cars may not even change places for a moment
  // while the finger, at 9, is far beyond both.
  EXPECT_GT(RangeOf(90, [&] { return Position("RightCar").X - Position("LeftCar").X; }).X, 0.5);
  // The held car stops at 0.35 although the finger went on to 9, and the other ends over 3 units
  // ahead of it.
  EXPECT_NEAR(Position("LeftCar").X, 0.35, 0.01);
  EXPECT_GT(Position("RightCar").X, 3.4);
}

TEST_F(AttractionTest, TheKartLeavesTheFingerWhenItLoopsAndStopsInSight) {
  BuildRide("haunted-house");
  Down(0, {0, -4.4f});
  Move(0, {6, -4.4f});
  // The finger pulls to the right, so a kart left of -4 has looped round to the other side. It has
  // to let go there, or the finger would drag it round again.
  RunUntil([&] { return Position("Kart").X < -4; });
  EXPECT_FALSE(Part<Core::Grabbable>("Kart").IsGrabbed());
  Wait(8);
  EXPECT_LT(std::abs(Position("Kart").X), 2.5);
  EXPECT_LT(Velocity("Kart").Length(), 1e-3);

  // A rider keeps it going the way it went.
  Seat("Kart/Body/Seat");
  // The speed is set to the left and too high. The rider must bring it to 0.03 without turning it
  // round.
  Part<Moveable>("Kart").SetLocalVelocity({-0.1f, 0});
  Wait(3);
  EXPECT_THAT(Velocity("Kart"), IsAt(-0.03, 0));
}

TEST_F(AttractionTest, TheKartFollowsTheNewestFinger) {
  BuildRide("haunted-house");
  Down(0, {0.5f, -4.4f});
  Down(1, {-0.5f, -4.4f});
  Move(0, {3.5f, -4.4f});
  Move(1, {-2.5f, -4.4f});
  Wait(1);
  // Each finger keeps its distance from the kart. Finger 1 went from -0.5 to -2.5, which takes the
  // kart to -2, while finger 0 would have taken it to 3.
  EXPECT_NEAR(Position("Kart").X, -2, 0.1);
  // Finger 0 is not the one being followed, so lifting it must not end the grab.
  Up(0, {3.5f, -4.4f});
  EXPECT_TRUE(Part<Core::Grabbable>("Kart").IsGrabbed());
}

TEST_F(AttractionTest, TheRocketFlamesOnlyForwardsAndWithARider) {
  BuildRide("rocket");
  auto& arm = Part<Rotatable>("Arm");
  auto fire = [&] { return Part("Arm/Hull/Fire").GetTransform().GetLocalScale().X; };
  auto& flames = Part<Effects::ParallaxParticles>("Arm/Hull/Nozzle");
  arm.SetDegrees(-30);
  // The arm swings freely from -30 degrees, and the greatest size of the fire over 160 frames has
  // to stay exactly 0.
  EXPECT_EQ(RangeOf(160, fire).Y, 0);
  EXPECT_FALSE(flames.GetCurrentSystem());
  EXPECT_EQ(Part<Polyline>("Trail").GetPoints().size(), 22u);

  Seat("Arm/Hull/Seat");
  // Let go at rest from 30 degrees, the arm first swings back. The first 70 frames must show no
  // fire even with a rider, and the 70 after them must.
  arm.SetDegrees(30);
  arm.SetAngularVelocity(0);
  EXPECT_EQ(RangeOf(70, fire).Y, 0);
  EXPECT_FALSE(flames.GetCurrentSystem());
  EXPECT_GT(RangeOf(70, fire).Y, 1);
  EXPECT_TRUE(flames.GetCurrentSystem());
}

TEST_F(AttractionTest, TheFerrisWheelStartsByItselfAndIsPushedByWhoGetsIn) {
  BuildRide("ferris-wheel");
  auto& wheel = Part<Rotatable>("Wheel");
  wheel.SetAngularVelocity(0);
  Part().SetActive(false);
  Part().SetActive(true);
  // Switching the ride off and on gives the stopped wheel its own speed: -Pi / 2 / 60 is -0.0262,
  // or 1.5 degrees in radians.
  EXPECT_NEAR(wheel.GetAngularVelocity(), -Pi / 2 / 60, 1e-4);
  wheel.SetAngularVelocity(0);
  Sockets::Socket& seat = SocketAt("It/Gondola3/Seat");
  // The piece comes in one unit left of the seat, which has to push the wheel the other way from
  // its own turning. The speed was set to 0 so that only the push counts.
  Put(seat, seat.GetPosition() - Vector2(1, 0));
  EXPECT_GT(wheel.GetAngularVelocity(), 0.01);
  wheel.SetAngularVelocity(1);
  Wait(1);
  // A speed of 1 is far too fast, and within a second it must be back near the wheel's own 1.5
  // degrees.
  EXPECT_LT(wheel.GetAngularVelocity(), 1.6 * DegreesToRadians);
  Vector2 hook = Part("Wheel/Hook3").GetTransform().GetPosition().XY();
  // Even after such a fast turn the gondola has to hang exactly on its hook.
  EXPECT_THAT(Part<Moveable>("Gondola3").GetPosition(), IsAt(hook.X, hook.Y));
}

TEST_F(AttractionTest, ATapFlicksThePinwheelOnTheWayItSpins) {
  BuildRide("pinwheel");
  auto& wheel = Part<Rotatable>("Blades");
  for (float speed : {0.0f, -0.05f}) {
    wheel.SetAngularVelocity(speed);
    Down(0, {1, 0});
    EXPECT_FLOAT_EQ(wheel.GetAngularVelocity(), speed * 0.994f);
    Up(0, {1, 0});
    // With -0.05 the finger leaves -0.0497, the flick makes it -0.1897, and slowing down gives
    // about -0.1874. For a wheel at rest the direction is the one that Sign gives for 0.
    EXPECT_NEAR(wheel.GetAngularVelocity(), (speed * 0.994 + Sign(speed) * 0.14) * 0.988, 1e-5);
  }
}

TEST_F(AttractionTest, AHeavierLoadJumpsHigherAndAnEmptiedFloorRests) {
  BuildRide("bouncy-castle");
  auto height = [&] { return Position("LeftJump").Y; };
  Pieces::IPiece& jumper = Seat("LeftJump");
  Vector2 light = RangeOf(200, height);
  EXPECT_GT(light.Y, 3);
  // The floor rests at 1.9 and may sink by less than 0.49 under one jumper.
  EXPECT_GT(light.X, 1.9 - 0.25 - 0.24);
  // The second piece goes onto the jumper's own socket, so the same floor now carries both.
  Put(*Sockets::SocketUtil::GetSocket(jumper));
  EXPECT_GT(RangeOf(200, height).Y, light.Y + 0.3);

  // The jumper is taken away while the floor is rising, when leftover speed would show. Both ends
  // of the range must be 1.9, so the floor rests from the first frame on.
  RunUntil([&] { return Velocity("LeftJump").Y > 0.1; });
  SocketAt("Air").Attach(&jumper);
  EXPECT_THAT(RangeOf(5, height), IsAt(1.9, 1.9));
}

}  // namespace

}  // namespace KippoPlayset::Testing
