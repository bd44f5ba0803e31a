/*
 * Plays whole drives with simulated fingers and checks what the scene, the hint and the camera
 * make of them. A test lets the fixture bring the scene to getting in or to driving, then presses,
 * moves or releases fingers and lets time run before it looks at the result. The number after a
 * position tells fingers apart, and a finger that is pressed stays down until it is released. The
 * grid and the gradient need no drive and are built alone.
 */
#include "engine/drawing/MeshRenderer.h"
#include "engine/physics/PoseInterpolation.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"
#include "tests/playsets/kestrow/driving/DrivingFixture.h"

namespace Kestrow::Driving {
namespace {

using namespace Engine;

struct DrivingSceneTest : DrivingFixture {
  Vector3 CameraPosition() const { return At("Camera").GetTransform().GetPosition(); }
};

TEST_F(DrivingSceneTest, TheDriveBeginsOnlyWithBothAboard) {
  StartGettingIn();
  Tap(PositionOf(Driver()));
  Wait(2);
  // Held at the far right, this finger would give full gas if the drive had begun. The vehicle
  // must still stand at 0, as the suitcase is not in yet.
  Press(Sky(0.99f), 2);
  Wait(1);
  EXPECT_NEAR(Vehicle().GetPosition().X, 0, 0.05);
  EXPECT_EQ(Vehicle().GetTrunk()->GetState(), VehicleTrunkState::Open);

  Tap(PositionOf(Suitcase()));
  Wait(4);
  EXPECT_EQ(Scene().GetState(), DrivingState::Driving);
  EXPECT_EQ(Hint().GetRatio(), 1);
  // Once the drive has begun, a press on the driver must not pull them out of the seat.
  Press(PositionOf(Driver()));
  EXPECT_EQ(Vehicle().GetDriver(), &Driver());
}

TEST_F(DrivingSceneTest, WhoDrivesAtOnceNeverSeesTheHint) {
  StartGettingIn();
  for (Passenger* passenger : Scene().GetPassengers()) passenger->ConnectToVehicle(Vehicle());
  Tap(Sky(0.9f));
  Wait(1.5f);
  EXPECT_EQ(Hint().GetRatio(), 0);
}

TEST_F(DrivingSceneTest, TheHintGoesAtTheThirdDrag) {
  StartDriving();
  Wait(1);
  for (int i = 0; i < 3; ++i) {
    // Looked at before each of the three drags, so neither the first nor the second may put the
    // hint away.
    EXPECT_EQ(Hint().GetState(), HintState::On);
    Press(Middle());
    Wait(2);
    Release(Middle());
  }
  Wait(0.5f);
  EXPECT_EQ(Hint().GetRatio(), 0);
}

TEST_F(DrivingSceneTest, ASavedTripGoesOnWithAllAboard) {
  StartGettingIn();
  ASSERT_TRUE(Terrain::TripBuilder::SaveTrip({80, 0}));
  Destroy(&At());
  RunFrames();
  BuildScene();
  for (int frame = 0; frame < 150; ++frame) {
    RunFrames();
    // Checked from the first frame on, so a resumed trip may not pass through getting in, nor may
    // the camera glide to 80 from elsewhere.
    ASSERT_EQ(Scene().GetState(), DrivingState::Driving);
    ASSERT_NEAR(CameraPosition().X, 80, 0.3);
    ASSERT_EQ(At("Suitcase/Scale").GetTransform().GetLocalScale(), Vector3());
  }
  EXPECT_EQ(Suitcase().GetState(), SuitcaseState::VehicleIdle);
  EXPECT_EQ(Vehicle().GetTrunk()->GetState(), VehicleTrunkState::Closed);
  EXPECT_FALSE(At("Hint").IsActive());
  Press(Sky(0.99f));
  Wait(2);
  EXPECT_GT(PositionOf(Driver()).X, 85);
}

TEST_F(DrivingSceneTest, AVehicleThatHasLeftHearsNoMoreOfThePassengers) {
  StartDriving();
  // Taken before the change, because the checks below are on the vehicle that has left and not on
  // its successor.
  VehicleController& first = Vehicle();
  Story().SetVehicle(VehicleType::Train);
  EXPECT_EQ(first.GetTransform().GetLocalScale(), Vector3::One());
  EXPECT_EQ(first.GetDriver(), nullptr);
  EXPECT_EQ(VehicleController::GetCurrent(), Driver().GetVehicle());
  EXPECT_TRUE(Motor().IsEnabled());
}

TEST_F(DrivingSceneTest, TheCameraRunsAheadAndNothingJudders) {
  StartDriving();
  Press(Sky(0.99f));
  Wait(6);
  auto onScreen = [&](const Component& thing) {
    // The interpolated position is measured, as physics steps and frames need not fall together
    // and the raw one could jump between frames.
    return Camera::GetMain()->SceneToScreen(PoseInterpolation::GetPosition(thing.GetTransform())).X;
  };
  EXPECT_NEAR(onScreen(Vehicle()) / Screen::GetWidth(), 0.25, 0.05);
  EXPECT_NEAR(CameraPosition().Z, -4.5, 0.05);
  for (int frame = 0; frame < 30; ++frame) {
    float vehicle = onScreen(Vehicle()), driver = onScreen(Driver());
    RunFrames();
    EXPECT_NEAR(onScreen(Vehicle()), vehicle, 1);
    EXPECT_NEAR(onScreen(Driver()), driver, 1);
  }
}

TEST_F(DrivingSceneTest, TheCameraZoomsInOnAPitStopAndSettlesOnTheEndOfTheRoad) {
  struct Stop : Referable, virtual IPitStop {
    Vector3 GetZoomInPosition() const override { return {3, 1, 0.5f}; }
  };
  StartDriving();
  auto stop = std::make_unique<Stop>();
  Scene().GetCamera().SetPitStop(stop.get());
  Scene().SetState(DrivingState::StoppingAtPitstop);
  Wait(2);
  // The camera stops 2 in front of the zoom position: 0.5 - 2 = -1.5.
  EXPECT_LT(Vector3::Distance(CameraPosition(), {3, 1, -1.5f}), 0.05);
  // The stop dies while the scene is still stopping at it. One frame later the drive must go on.
  stop.reset();
  RunFrames();
  EXPECT_EQ(Scene().GetState(), DrivingState::Driving);

  Vehicle().SetPosition({197, 0});
  Scene().SetState(DrivingState::StoppingAtDestination);
  Wait(4);
  EXPECT_NEAR(CameraPosition().X, 198.5, 0.1);
  Vehicle().SetPosition({199, 0});
  Scene().SetState(DrivingState::GettingOut);
  Wait(4);
  EXPECT_LT(Vector3::Distance(CameraPosition(), {200, 1, -3}), 0.2);

  // A rear that sticks out of the view is brought in.
  auto hiddenLength = [&] {
    // Positive when the rear lies beyond the left edge of the view, negative when it is inside.
    return Scene().GetCamera().BoundsAtZ(0).Min().X - Vehicle().GetBounds().Min().X;
  };
  // Puts 0.4 of the rear out of view while the camera stands still. If the rear is 0.3 inside at
  // 199, hiddenLength() is -0.3, the vehicle goes to 198.3, and the 0.7 it moves leaves 0.4
  // hidden.
  Vehicle().SetPosition({199 - 0.4f + hiddenLength(), 0});
  RunFrames();
  ASSERT_GT(hiddenLength(), 0.1);
  Wait(4);
  EXPECT_LT(hiddenLength(), 0);
}

TEST_F(DrivingSceneTest, TheGridRulesAThousandUnitsOverAGradient) {
  Build(R"(
    Children:
      - {Name: Grid, Components: {Kestrow.Driving.GridController: {Material: materials/see-through.yaml}}}
      - {Name: Sky, Components: {Kestrow.Driving.Gradient: {From: "#ff0000"}}})");
  RunFrames(2);
  const auto lines = At("Grid").GetComponentsInChildren<MeshRenderer>();
  ASSERT_EQ(lines.size(), 2000u);
  EXPECT_EQ(lines.front()->GetBounds().Center, Vector3());
  EXPECT_NEAR(lines.back()->GetBounds().Center.X, 1000, 0.001);
  EXPECT_NEAR(lines.front()->GetBounds().Size().X, 0.01, 0.0001);
  EXPECT_NEAR(lines.front()->GetBounds().Size().Y, 1000, 0.01);
  EXPECT_EQ(Get<MeshRenderer>("Sky").GetMesh()->GetColors()[0], Color32(255, 0, 0));
}

}  // namespace
}  // namespace Kestrow::Driving
