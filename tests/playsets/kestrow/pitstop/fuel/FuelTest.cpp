/*
 * Plays the refuelling scene through taps, drags and frames, and checks the nozzle's states, the
 * pump's readout, the hose and the tank's bounce. Start builds the scene from a YAML text and lets
 * it run for two frames; the other helpers look up live objects in it, so a test calls Start
 * before it uses them. Reaches drives the frames until the nozzle is in a given state, and Fill
 * uses it for a whole round from pump to tank and back. As Fill ends in WaitingOnPump, fills can
 * follow one another within a test.
 */
#include "engine/scene/Transform.h"
#include "engine/text/Text.h"
#include "playsets/kestrow/pitstop/fuel/FuelHoseBulge.h"
#include "playsets/kestrow/pitstop/fuel/FuelNozzle.h"
#include "playsets/kestrow/pitstop/fuel/FuelPump.h"
#include "playsets/kestrow/pitstop/fuel/FuelingVehicle.h"
#include "tests/playsets/kestrow/KestrowFixture.h"

using namespace Engine;

namespace Kestrow::PitStop::Fuel {
namespace {

using State = FuelNozzle::State;

// The station without a way out: a nozzle that tries to leave is refused.
struct FuelTest : Testing::KestrowFixture {
  // The exit times are pasted between the braces of the controller's settings, so they must read
  // like "AutoExitTime: 1, AutoExitFuelMinimum: 30". Empty text leaves the controller with its own
  // values.
  void Start(VehicleType vehicle = VehicleType::Pinto, const std::string& exitTimes = "") {
    Story().SetVehicle(vehicle);
    Build(R"(
      Template: templates/kestrow/scene.yaml
      Components: {Kestrow.PitStop.Fuel.FuelSceneController: {)" +
          exitTimes + R"(}}
      Override: {HomeButton: {Active: false}}
      Children:
        - Name: Vehicles
          Position: [2.5, -4]
          Scale: [2.9, 2.9, 1]
          Template: templates/kestrow/vehicles/fleet.yaml
          With: {Rig: templates/kestrow/fuel/vehicle.yaml}
          Components: [Kestrow.VehicleMultiplexer]
        - {Name: Pump, Position: [-6.1, -4, -1], Template: templates/kestrow/fuel/pump.yaml})");
    RunFrames(2);
  }
  // The result of the search is used unchecked, so the scene must have been built.
  static FuelNozzle& Nozzle() { return *FindComponent<FuelNozzle>(); }
  static Vector2 NozzlePosition() { return Nozzle().GetTransform().GetPosition().XY(); }
  static Vector2 Tank() { return FuelingVehicle::GetCurrent()->GetFuelTankPosition().XY(); }
  std::string Readout() const {
    return Get<Text>("Pump/Hundreds").GetText() + Get<Text>("Pump/Tens").GetText() +
           Get<Text>("Pump/Ones").GetText();
  }
  // Checks the state before each frame, so a nozzle that is already there costs no frame. Each
  // pass counts as a sixtieth of a second: 8 seconds give up after about 480 passes.
  bool Reaches(State state, float seconds = 8) {
    for (; seconds > 0 && Nozzle().GetCurrentState() != state; seconds -= 1.0f / 60) RunFrames();
    return Nozzle().GetCurrentState() == state;
  }
  // Fills for so long, and sends the nozzle home.
  void Fill(float seconds) {
    // A tap on the tank sends the nozzle there by itself, and the later tap, well away from it,
    // ends the fill. A failed ASSERT leaves this helper but not the test that called it.
    Tap(Tank());
    ASSERT_TRUE(Reaches(State::Fueling));
    Wait(seconds);
    Tap({0, 4});
    ASSERT_TRUE(Reaches(State::WaitingOnPump));
  }
};

TEST_F(FuelTest, TheReadoutIsRoundedPaddedAndClamped) {
  Start();
  // Halves go to the even neighbour: 12.5 shows 012 while 13.5 shows 014. A negative amount stops
  // at 000 and a huge one at 999, so three digits are enough.
  for (auto [amount, shown] :
       {std::pair{7.4f, "007"}, {12.5f, "012"}, {13.5f, "014"}, {-3, "000"}, {1e9f, "999"}}) {
    Get<FuelPump>("Pump").SetReadout(amount);
    EXPECT_EQ(Readout(), shown);
  }
}

TEST_F(FuelTest, AStoppedFillGoesOnAndAFullOneStartsAnew) {
  Start();
  // Two seconds give about 40, or 20 a second. The next 3.2 seconds would make 104, which stops at
  // 100. One more second then shows 20, as a full fill is not continued. The tolerance of 2 stands
  // for a tenth of a second.
  Fill(2);
  EXPECT_NEAR(Nozzle().GetFuelValue(), 40, 2);
  Fill(3.2f);
  EXPECT_EQ(Readout(), "100");
  Fill(1);
  EXPECT_NEAR(Nozzle().GetFuelValue(), 20, 2);
}

TEST_F(FuelTest, TakenOutEarlyItSnapsBackOnlyAfterItHasBeenAway) {
  Start();
  Tap(NozzlePosition());
  ASSERT_TRUE(Reaches(State::Fueling));
  // The finger takes hold of the nozzle while it is still at the tank. Held there for a second it
  // must not start again, or it could not be pulled out. Half a second away from the tank makes it
  // ready to snap back.
  Press(Tank());
  EXPECT_FALSE(Reaches(State::FuelStart, 1));
  Move({0, 4});
  Wait(0.5f);
  Move(Tank());
  EXPECT_TRUE(Reaches(State::Fueling));
}

TEST_F(FuelTest, ATapElsewhereAndASecondFingerStartNothing) {
  Start();
  Tap({4, 4});
  EXPECT_FALSE(Reaches(State::FuelStart, 2));
  EXPECT_EQ(Nozzle().GetCurrentState(), State::WaitingOnPump);

  // The first finger leads the nozzle to {4, 4}. The second lands far off on the other side, so a
  // nozzle that listened to both would end more than 1 away.
  Press({2, 4});
  Move({4, 4});
  Press({-4, -4}, 2);
  Wait(1.5f);
  EXPECT_LT(Vector2::Distance(NozzlePosition(), {4, 4}), 1);
  // A cancelled touch has to send the nozzle home just as a lifted finger does.
  CancelFinger();
  EXPECT_TRUE(Reaches(State::WaitingOnPump));
}

TEST_F(FuelTest, ItLeavesOnlyAfterEnoughFuelAndWorksOnWhenThatIsRefused) {
  Start(VehicleType::Pinto, "AutoExitTime: 1, AutoExitFuelMinimum: 30");
  // Fill has just ended in WaitingOnPump, so ReturningToPump can come up here only after the
  // nozzle has set out again by itself and been turned back.
  auto triesToLeave = [&] { return Reaches(State::ReturningToPump, 2); };
  // One second gives about 20, below the minimum of 30, and the second fill brings it to about 40.
  Fill(1);
  EXPECT_FALSE(triesToLeave());
  Fill(1);
  EXPECT_TRUE(triesToLeave());
  RunFrames(2);
  // A nozzle stuck in its refused exit would not get to Fueling again, and the asserts within Fill
  // would fail.
  Fill(0.1f);
}

TEST_F(FuelTest, TheHoseOfEitherFuelStartsAtRestAndFollowsTheNozzle) {
  Start();
  for (VehicleType vehicle : {VehicleType::Bathtub, VehicleType::Jeep}) {
    Story().SetVehicle(vehicle);
    RunFrames(2);
    // The vehicle changes while the scene runs, so joints left over from the hose before would
    // show in this count.
    EXPECT_EQ(FindComponents<FuelHoseJoint>(true).size(), 13u);
    auto middle = [&] { return Get<FuelHoseJoint>("Pump/Hose/Joint6").GetPosition().XY(); };
    // Taken after two frames and compared after three seconds: a hose that was built out of
    // balance would sag or swing away from here.
    const Vector2 start = middle();
    Wait(3);
    EXPECT_LT(Vector2::Distance(middle(), start), 0.1f);

    Press({5, 4});
    Move({7, 4});
    Wait(0.2f);
    // It swings in every frame, though it is simulated in fewer steps.
    for (int frame = 0; frame < 6; ++frame) {
      const Vector2 before = middle();
      RunFrames();
      EXPECT_GT(Vector2::Distance(middle(), before), 0.01f) << frame;
    }
    Wait(2);
    // The nozzle is held at x = 7, and the middle of the hose must have been pulled along by more
    // than 4, not just the end.
    EXPECT_GT(middle().X, start.X + 4);
    Release({7, 4});
    Wait(4);
    EXPECT_LT(Vector2::Distance(middle(), start), 0.1f);
  }
}

TEST_F(FuelTest, TheHoseGoesAsEvenlyAsTheNozzleAtAnyFrameRate) {
  Start();
  for (int rate : {30, 60, 120}) {
    const Transform& end = At("Pump/Hose/Joint11").GetTransform();
    EXPECT_LT(DragAndFindJudder({-5, 4}, {5, 4}, rate, end), 0.1f) << rate;
    // The nozzle must be home before the next rate is tried, or that drag would begin from a hose
    // still in motion.
    ASSERT_TRUE(Reaches(State::WaitingOnPump));
  }
}

TEST_F(FuelTest, ABulgePassesASegmentOfNoLength) {
  Start();
  auto& segment = Get<FuelHoseSegment>("Pump/Hose/Segment0");
  // Both joints now share one place, so the segment has length 0. A bulge that divides by that
  // length would get a position that is not finite, or would not get past the segment.
  segment.EndJoint->GetTransform().SetPosition(segment.StartJoint->GetPosition());
  const Ref<FuelHoseSegment> segments[] = {&segment, &Get<FuelHoseSegment>("Pump/Hose/Segment1")};
  auto& bulge = SceneObject::Create("Bulge").AddComponent<FuelHoseBulge>();
  bulge.Init(segments);
  int frames = 0;
  while (bulge.UpdateBulge(segments) && frames < 500) ++frames;
  // The limit of 500 turns a bulge that is stuck into a failure instead of a test that hangs.
  EXPECT_LT(frames, 500);
  EXPECT_TRUE(std::isfinite(bulge.GetTransform().GetPosition().Length()));
}

TEST_F(FuelTest, TheTankBouncesFromItsOwnScaleAndBack) {
  Start();
  Transform& cap = At("Vehicles/Pinto/Tank/Open").GetTransform();
  // With a scale other than 1, a bounce that is set to fixed values would show. It should go 15
  // percent either way: 2 * 0.85 = 1.7 and 2 * 1.15 = 2.3.
  cap.SetLocalScale(Vector3::One() * 2);
  float least = 2, most = 2;
  for (int frame = 0; frame < 90; ++frame) {
    // Called in each of the 90 frames, also in the middle of a bounce. If a call took the current
    // scale as its base, the extremes would wander and the last scale would not be exactly 2.
    FuelingVehicle::GetCurrent()->OpenTank();
    RunFrames();
    least = std::min(least, cap.GetLocalScale().X);
    most = std::max(most, cap.GetLocalScale().X);
  }
  EXPECT_NEAR(least, 1.7f, 0.02f);
  EXPECT_NEAR(most, 2.3f, 0.02f);
  EXPECT_EQ(cap.GetLocalScale().X, 2);
}

}  // namespace
}  // namespace Kestrow::PitStop::Fuel
