/*
 * Follows the driver and the suitcase from the road into the vehicle and out again. Some tests
 * tap, drag or throw them and check where they end up. Others record the names of the driver's
 * animations frame by frame and compare the sequence as text. Both passengers aboard start the
 * drive, so tests that need the scene to stay in getting in keep one of them out.
 */
#include "tests/playsets/kestrow/driving/DrivingFixture.h"

namespace Kestrow::Driving {
namespace {

using namespace Engine;

struct PassengerTest : DrivingFixture {
  // Gives a word even when no animator is shown, so that a gap between two animations turns up in
  // the film.
  std::string Shown() const {
    const auto* animator =
        Driver().GetComponentInChildren<KippoMesh::MeshAnimatorMultiplexer>()->GetAnimator();
    return animator ? animator->GetName() : "nothing";
  }
  // The driver's animations in so many seconds, each after a space.
  std::string Watch(float seconds) {
    // As last starts empty, the first frame adds the animation that is already running. A film
    // therefore begins with what was on before, and an animation that loops or starts again under
    // the same name is listed once.
    std::string film, last;
    for (int frame = 0; frame < seconds / FrameTime; ++frame) {
      RunFrames();
      // exchange stores the new name in last and hands back the old one for the comparison, so the
      // name that is added is the new one.
      if (std::exchange(last, Shown()) != Shown()) film += " " + last;
    }
    return film;
  }
  static RigidBody& BodyOf(Passenger& passenger) { return *passenger.GetComponent<RigidBody>(); }
};

TEST_F(PassengerTest, ATapThrowsThemRightIntoEachVehicle) {
  StartGettingIn();
  for (auto [name, type] : EnumNames<VehicleType>::Values) {
    if (type == VehicleType::Unknown) continue;
    Story().SetVehicle(type);
    for (Passenger* passenger : Scene().GetPassengers()) {
      SCOPED_TRACE(testing::Message() << passenger->GetName() << " into " << name);
      passenger->GetTransform().SetPosition({-1.7f, 0.5f});
      Wait(0.6f);
      Vector2 last = PositionOf(*passenger);
      Tap(last);
      RunUntil([&] {
        // Keeps the last place outside the vehicle, to be compared with the first one inside. A
        // big difference would show as a jump.
        if (!passenger->GetVehicle()) last = PositionOf(*passenger);
        return passenger->GetVehicle();
      });
      EXPECT_NEAR(last.X, PositionOf(*passenger).X, 0.13);
      // Taken out before the next one's turn, so that no two are aboard together and the drive
      // does not begin.
      passenger->DisconnectFromVehicle();
      passenger->GetTransform().SetPosition({1.5f, 0.5f});
      BodyOf(*passenger).SetVelocity({});
    }
  }
}

TEST_F(PassengerTest, ATapALittleBesideThemCountsToo) {
  StartGettingIn();
  // Both taps miss the centre on purpose. The drive starts only if both were taken.
  Tap(PositionOf(Suitcase()) + Vector2(0, 0.45f));
  Tap(PositionOf(Driver()) + Vector2(0.1f, 0.63f));
  Wait(2);
  EXPECT_EQ(Scene().GetState(), DrivingState::Driving);
}

TEST_F(PassengerTest, LetGoOverTheVehicleTheyGetInUnlessTheyAreFlung) {
  StartGettingIn();
  const struct {
    float X, Speed;
    bool GetsIn;
  } cases[] = {{0.9f, 0, true}, {0.9f, -2, true}, {0.9f, 2, false}, {0.9f, -4, false}, {-2, 0, false}};
  for (auto [x, speed, getsIn] : cases) {
    SCOPED_TRACE(testing::Message() << x << " " << speed);
    // After a case in which the driver got in, this press takes them out of the seat again. The
    // suitcase stays outside throughout, so the drive does not begin.
    Press(PositionOf(Driver()));
    ASSERT_EQ(Driver().GetState(), DriverState::StandDrag);
    Move({x, 1.8f});
    // Lets the drag catch up, so that the pace at the release comes from the twelve moves below.
    // For a speed of -2 they run from 0.9 + 2 * 11 / 60 = 1.27 down to exactly 0.9.
    Wait(0.5f);
    // The drag takes it from the finger's pace.
    for (int frame = 1; frame <= 12; ++frame) Move({x + speed * (frame - 12) / 60.0f, 1.8f});
    Release({x, 1.8f});
    Wait(2.5f);
    EXPECT_EQ(Driver().GetVehicle() != nullptr, getsIn);
  }
}

TEST_F(PassengerTest, ThrownOffTheScreenTheyComeBack) {
  StartGettingIn();
  for (Vector2 velocity : {Vector2(30, 3), Vector2(-30, 8), Vector2(-20, -20)}) {
    for (Passenger* passenger : Scene().GetPassengers()) {
      passenger->GetTransform().SetPosition({-1, 1.5f});
      BodyOf(*passenger).SetVelocity(velocity);
    }
    Wait(4);
    for (Passenger* passenger : Scene().GetPassengers()) {
      // The distance from the middle of the view must be at least 0.1 short of half its width, on
      // whichever side they went out.
      EXPECT_LT(std::abs(PositionOf(*passenger).X - View().Center.X), View().Extents.X - 0.1f) << velocity.X;
      EXPECT_TRUE(passenger->IsCollidingWithRoad());
    }
  }
}

TEST_F(PassengerTest, LeftAtTheEdgeWithASliverInViewTheyComeBack) {
  StartGettingIn();
  for (float side : {-1.0f, 1.0f})
    for (Passenger* passenger : Scene().GetPassengers()) {
      float edge = View().Center.X + side * View().Extents.X;
      // The centre lies 0.1 outside the view and the speed is zero, so no throw helps them back.
      passenger->GetTransform().SetPosition({edge + side * 0.1f, 0.5f});
      BodyOf(*passenger).SetVelocity({});
      Wait(3);
      // Multiplying by side makes one check serve both edges. With the left edge at -4 and a
      // passenger at -3 it gives (-4 + 3) * -1 = 1, which is inside.
      EXPECT_GT((edge - PositionOf(*passenger).X) * side, 0.1f) << passenger->GetName() << " " << side;
      EXPECT_TRUE(passenger->IsCollidingWithRoad());
    }
}

TEST_F(PassengerTest, TheSuitcasePulsesWhileTheDriverWaitsAndCannotBeTakenOut) {
  StartGettingIn();
  auto isPulsing = [&] {
    auto* pulse = Suitcase().GetComponentInChildren<KippoUtils::PulseScaleBehaviour>();
    return pulse && pulse->IsEnabled();
  };
  Wait(1.5f);
  EXPECT_FALSE(isPulsing());
  Driver().ConnectToVehicle(Vehicle());
  Wait(1.2f);
  EXPECT_TRUE(isPulsing());
  // With the driver out again, the suitcase can get in without starting the drive. That leaves the
  // scene in getting in, where a press on the suitcase might still take it out.
  Driver().DisconnectFromVehicle();
  Driver().GetTransform().SetPosition({1.5f, 0.5f});
  Tap(PositionOf(Suitcase()));
  EXPECT_FALSE(isPulsing());

  Wait(3);
  // A scale of zero hides the suitcase once it is in the trunk.
  EXPECT_EQ(At("Suitcase/Scale").GetTransform().GetLocalScale(), Vector3());
  EXPECT_EQ(Vehicle().GetTrunk()->GetState(), VehicleTrunkState::Closed);
  Press(PositionOf(Suitcase()));
  EXPECT_EQ(Suitcase().GetState(), SuitcaseState::VehicleIdle);
  EXPECT_EQ(Scene().GetState(), DrivingState::GettingIn);
}

TEST_F(PassengerTest, TheDriverActsOutTheRide) {
  StartDriving();
  Press(Sky(0.99f));
  EXPECT_EQ(Watch(4),
            " VehicleIdle VehicleFastIn VehicleFastLoop VehicleFastToWarpSpeed VehicleWarpSpeedLoop");
  EXPECT_GT(DeltaAngle(0, Driver().GetTransform().GetAngle()), 10);
  Move(Sky(0));
  // Only the end is compared, because the film opens with the animation that was still running
  // when the finger moved.
  EXPECT_THAT(Watch(3), testing::EndsWith(" VehicleHaltIn VehicleHaltLoop VehicleHaltOut VehicleIdle"));
  Release(Sky(0));
  // A new press is needed to go backwards. The old finger came over from the right and so still
  // brakes, while one put down on the left at rest gives gas in reverse.
  Press(Sky(0));
  EXPECT_EQ(Watch(3), " VehicleIdle VehicleFastReverseIn VehicleFastReverseLoop");
  // Crossing over while the vehicle rolls backwards turns the gas into the brake, hence the
  // reverse halt.
  Move(Sky(1));
  EXPECT_THAT(Watch(3), testing::HasSubstr(" VehicleHaltReverseLoop VehicleHaltReverseOut"));
}

TEST_F(PassengerTest, ASteadySpeedLeavesTheGogglesWhereTheyAre) {
  StartDriving();
  Motor().Gas(0.93f);
  // The whole film is compared, so a driver who wavered between fast and warp speed in these eight
  // seconds would fail.
  EXPECT_EQ(Watch(8), " VehicleIdle VehicleFastIn VehicleFastLoop");
  EXPECT_NEAR(Speed(), 8.4f, 0.3f);
  Motor().Gas(1);
  EXPECT_EQ(Watch(6), " VehicleFastLoop VehicleFastToWarpSpeed VehicleWarpSpeedLoop");
}

TEST_F(PassengerTest, TheDriverCheersOnceInAFlightAndIsDizzyAfterAHardLanding) {
  StartDriving();
  Vehicle().SetPosition({10, 14});
  std::string film = Watch(5);
  // First and last find agree if the name occurs once, but also if it is missing. The next check
  // rules that out.
  EXPECT_EQ(film.find("VehicleJump"), film.rfind("VehicleJump"));
  EXPECT_THAT(film, testing::HasSubstr("VehicleJump"));

  // Wheels that roll over a crest at full speed only touch down again.
  Vehicle().SetPosition({10, 0.1f});
  SetVelocity({14, -1});
  EXPECT_THAT(Watch(1), testing::Not(testing::HasSubstr("VehicleDizzy")));

  // Nor is a fall from a finger hard.
  Vehicle().SetPosition({10, 2.5f});
  EXPECT_THAT(Watch(1.5f), testing::Not(testing::HasSubstr("VehicleDizzy")));

  Vehicle().SetPosition({10, 0.5f});
  // Thrown down at 14 from just above the road, this landing is a hard one, and the dizziness must
  // also end.
  SetVelocity({0, -14});
  EXPECT_THAT(Watch(5), testing::ContainsRegex("VehicleDizzy.* VehicleIdle"));
}

TEST_F(PassengerTest, ADriverWhoWaitsOnTheRoadCanPulse) {
  StartGettingIn();
  Driver().InitScaleBehaviours();
  auto& pulse = *Driver().GetComponentInChildren<KippoUtils::PulseScaleBehaviour>();
  auto update = [&](float seconds) {
    // UpdatePulse is called by hand, once before each frame. The waiting adds up over calls: after
    // 0.9 seconds there is no pulse, after 0.9 + 0.2 = 1.1 there is.
    for (int frame = 0; frame < seconds / FrameTime; ++frame, RunFrames()) Driver().UpdatePulse();
    return pulse.IsEnabled();
  };
  EXPECT_FALSE(update(0.9f));
  EXPECT_TRUE(update(0.2f));
  Press(PositionOf(Suitcase()));
  EXPECT_FALSE(update(1.5f)) << "while the suitcase is dragged";
  CancelFinger();
  // A triggered pulse starts at once, without the wait.
  Driver().TriggerPulse();
  EXPECT_TRUE(pulse.IsEnabled());
  // Gives the pulse time to change the scale, so that the return to one below means something.
  RunFrames(10);
  Driver().StopScaleBehaviours();
  EXPECT_EQ(pulse.GetTransform().GetLocalScale(), Vector3::One());
  Driver().ConnectToVehicle(Vehicle());
  EXPECT_FALSE(update(1.5f)) << "in the seat";
}

TEST_F(PassengerTest, AnAnimationLeadsToTheOtherPhasesOfItsFamily) {
  StartGettingIn();
  // A missing animator becomes an empty name. StandIdle has no phases, so all three of its lookups
  // are expected to give that.
  auto nameOf = [](const KippoMesh::MeshAnimator* animator) {
    return animator ? std::string(animator->GetName()) : "";
  };
  auto& animators = *Driver().GetComponentInChildren<KippoMesh::MeshAnimatorMultiplexer>();
  const std::array<const char*, 4> cases[] = {
      {"VehicleFastReverseLoop", "VehicleFastReverseIn", "VehicleFastReverseLoop", "VehicleFastReverseOut"},
      {"VehicleHaltIn", "VehicleHaltIn", "VehicleHaltLoop", "VehicleHaltOut"},
      {"StandIdle", "", "", ""}};
  for (auto [name, in, loop, out] : cases) {
    const KippoMesh::MeshAnimator& shown = *animators.GetAnimator(name);
    EXPECT_EQ(nameOf(Driver().GetInAnimator(shown)), in);
    EXPECT_EQ(nameOf(Driver().GetLoopAnimator(shown)), loop);
    EXPECT_EQ(nameOf(Driver().GetOutAnimator(shown)), out);
  }
}

TEST_F(PassengerTest, TheDriverPassesTheTimeUntilTheVehicleMoves) {
  StartGettingIn();
  EXPECT_THAT(Watch(11),
              testing::AllOf(testing::HasSubstr("StandWave"), testing::HasSubstr("StandCheckWatch")));
  for (Passenger* passenger : Scene().GetPassengers()) passenger->ConnectToVehicle(Vehicle());
  RunUntil([&] { return Shown() == "VehicleBoredLoop"; });
  // One name in six seconds means that the boredom does not end by itself. Only the press on the
  // vehicle ends it.
  EXPECT_EQ(Watch(6), " VehicleBoredLoop");
  Press(Middle());
  EXPECT_EQ(Watch(1), " VehicleBoredOut VehicleIdle");
}

TEST_F(PassengerTest, ASecondCupcakeStartsAnew) {
  StartDriving();
  Driver().DoCupcake();
  Wait(2);
  Driver().DoCupcake();
  // A cupcake lasts between two and three seconds. Had the second not started anew, the first
  // would have ended within this film, which runs from second two to second four.
  EXPECT_EQ(Watch(2), " CarCupcake");
  EXPECT_EQ(Watch(1), " CarCupcake VehicleIdle");
}

TEST_F(PassengerTest, TheDriverJumpsOutAndGreetsAsTheDestinationLikes) {
  StartDriving();
  for (auto [location, greeting] : {std::pair{LocationType::Beach, "Arrival[A-Za-z]+In Arrival[A-Za-z]+Loop"},
                                    std::pair{LocationType::Japan, "ArrivalBow"}}) {
    Story().SetLocation(location);
    Driver().ConnectToVehicle(Vehicle());
    Wait(0.6f);
    int arrivals = 0;
    // Whoever listened before is dropped, so that earlier listeners are not told of this arrival.
    Driver().OnArrivedAtDestination.Clear();
    Driver().Arrival({1.8f, 0.48f}, [&](DriverController&) { ++arrivals; });
    // Asked for during the exit, the cupcake must be ignored. The pattern has to match the whole
    // film and leaves no room for it.
    Driver().DoCupcake();
    EXPECT_THAT(Watch(4), testing::MatchesRegex(
                              std::string(" CarExitStart CarExitRise CarExitFall CarExitLand ") + greeting));
    EXPECT_EQ(arrivals, 1);
    EXPECT_NEAR(PositionOf(Driver()).X, 1.8, 0.15);
  }
}

}  // namespace
}  // namespace Kestrow::Driving
