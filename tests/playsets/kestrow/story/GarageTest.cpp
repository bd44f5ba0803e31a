/*
 * Plays through the garage with taps, drags and flings: the endless row of vehicles, the door, the
 * cat, the cloud and the button that leads on. GarageTest starts with the scene ready for touches,
 * and its helpers look objects up anew at each call. A choice is read from the story, while the
 * row is judged by the position of a vehicle or by which one is in the middle. The last tests
 * build small scenes of their own or go through other scenes that have such a button.
 */
#include <gmock/gmock.h>

#include "engine/device/Device.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/story/garage/ContinueButton.h"
#include "playsets/kestrow/story/garage/DoorController.h"
#include "playsets/kestrow/story/garage/ScrollArea.h"
#include "playsets/kestrow/story/garage/VehicleController.h"
#include "playsets/kestrow/story/tazzle/TazzleController.h"
#include "tests/playsets/kestrow/KestrowFixture.h"

namespace Kestrow::Testing {

using Garage::DoorState;
using Tazzle::TazzleState;

struct GarageTest : KestrowFixture {
  // With the door open and the button shown.
  GarageTest() {
    BuildScene("garage");
    Wait(4.6f);
  }
  Garage::DoorController& Door() { return Get<Garage::DoorController>("Door"); }
  // Asks the scroll area each time, so the answer changes as the row moves. To follow one vehicle,
  // keep the reference, as several tests do.
  Garage::VehicleController& Middle() { return Get<Garage::ScrollArea>("ScrollArea").GetCurrentVehicle(); }
  TazzleState CatState() { return Get<Tazzle::TazzleController>("Tazzle").GetState(); }
  static float XOf(Engine::Component& component) { return component.GetTransform().GetPosition().X; }

  // To the left, and lets go while it moves.
  void Fling() {
    // Seven moves from 3 to -3 and a release at -4 with no wait between, so the row still has
    // speed when it is let go.
    Press({4, 2});
    for (float x = 3; x > -4; x -= 1) Move({x, 2});
    Release({-4, 2});
  }
};

TEST_F(GarageTest, ATapOnANeighbourBringsItToTheMiddleAndOneOnThatChoosesIt) {
  Garage::VehicleController& first = Middle();
  Tap({3.1f, 0.8f});
  Wait(1.5f);
  // The vehicles are 4 apart, so the old middle one must now be one place to the left.
  EXPECT_NEAR(XOf(first), -4, 0.05f);
  // A quick swipe, however short, chooses nothing.
  Tap({0, 0.8f}, 6);
  EXPECT_EQ(Story().GetVehicle(), VehicleType::Unknown);

  Tap({0, 0.8f});
  EXPECT_EQ(Story().GetVehicle(), Middle().GetVehicleType());
  // One hop: a second kick would throw it four times as high.
  float highest = 0;
  for (int frame = 0; frame < 40; ++frame, RunFrames())
    highest = std::max(highest, Middle().GetTransform().GetPosition().Y);
  EXPECT_NEAR(highest, 1.3f, 0.5f);
  EXPECT_EQ(Door().GetState(), DoorState::Closing);
}

TEST_F(GarageTest, InATapAFingerSlidesByMillimetersAndFartherOnAMonitor) {
  struct Case {
    float DotsPerInch, Millimeters;
    bool IsTap;
  };
  // No single length in millimetres fits these cases: 6 is too far at 280 dots per inch, yet 10 is
  // still a tap at 82. In dots, the taps slide by about 44 and 32, the others by about 66 and 52.
  for (const Case& c : {Case{280, 4, true}, {280, 6, false}, {82, 10, true}, {82, 16, false}}) {
    // Starts from the current profile, so that only the density differs.
    Engine::DeviceProfile profile = Engine::Device::GetProfile();
    profile.DotsPerInch = c.DotsPerInch;
    Engine::Device::SetProfile(profile);
    const Garage::VehicleController& before = Middle();
    Tap({2.6f, 0.8f}, c.Millimeters);
    Wait(1.5f);
    // A tap on the neighbour brings another vehicle to the middle, so a changed address there
    // means that the slide counted as a tap.
    EXPECT_EQ(&Middle() != &before, c.IsTap) << c.Millimeters << " mm at " << c.DotsPerInch << " dpi";
  }
}

TEST_F(GarageTest, ASlowDragSettlesOnTheNearestPageAndACancelledTouchNeverChooses) {
  Garage::VehicleController& first = Middle();
  // Half the spacing of 4 decides: a drag of 1.5 falls back to 0, while one of 2.5 goes on to 4.
  for (auto [way, rest] : {std::pair{1.5f, 0.0f}, {2.5f, 4.0f}}) {
    Press({0, 0.8f});
    for (int step = 1; step <= 30; ++step) Move({way * static_cast<float>(step) / 30, 0.8f});
    // Resting before the release takes the speed out of the drag, so that only the position
    // decides where the row settles.
    Wait(0.3f);
    EXPECT_NEAR(XOf(first), way, 0.05f);
    Release({way, 0.8f});
    Wait(1.5f);
    EXPECT_NEAR(XOf(first), rest, 0.05f);
  }
  // The second drag has put another vehicle in the middle. A finger goes down on it and is
  // cancelled, which must neither choose it nor disturb the cat.
  Press({0, 0.8f});
  CancelFinger();
  EXPECT_EQ(Story().GetVehicle(), VehicleType::Unknown);
  EXPECT_EQ(CatState(), TazzleState::Idle);
}

TEST_F(GarageTest, TheRowGoesAsEvenlyAsTheFingerAtAnyFrameRate) {
  // The limit is the same at each rate, so the row may not move by a fixed amount for each frame.
  for (int rate : {30, 60, 120})
    EXPECT_LT(DragAndFindJudder({-4, 3}, {4, 3}, rate, At("ScrollArea/Slider").GetTransform()), 0.01f)
        << rate;
}

TEST_F(GarageTest, ATapBesideTheVehiclesBlowsABubbleAndADragDoesNot) {
  // Halfway between the vehicles at -4 and 0, so neither is hit.
  Tap({-2, 0.1f});
  EXPECT_EQ(CountPlaying("bubble"), 1);
  // Lets the first bubble's sound end, or it would be counted after the fling.
  Wait(1);
  Fling();
  EXPECT_EQ(CountPlaying("bubble"), 0);
  // The sky moves the row too.
  const float before = XOf(Middle());
  Press({0, 5.5f});
  Move({1, 5.5f});
  RunFrames(5);
  EXPECT_NE(XOf(Middle()), before);
}

TEST_F(GarageTest, EveryShapeOfScreenShowsTheWholeContent) {
  const Engine::Camera& camera = *Engine::Camera::GetMain();
  const float size = camera.GetSize();
  // The final 0 gives the device its own shape back, which is why the camera's size must equal the
  // first one after the loop.
  for (float aspect : {1.25f, 2.2f, 0.0f}) {
    Engine::Device::Reshape(aspect);
    RunFrames();
    // Viewport coordinates begin at 0 at the left and lower edges: x = -6.1 has to be inside, and
    // y = -1.65 right on the lower edge.
    EXPECT_GE(camera.SceneToViewport({-6.1f, 0}).X, 0) << aspect;
    EXPECT_NEAR(camera.SceneToViewport({0, -1.65f}).Y, 0, 0.01f) << aspect;
  }
  EXPECT_EQ(camera.GetSize(), size);
}

TEST_F(GarageTest, TheRowHasNoEndAndAllStayOnTheirWheels) {
  for (int fling = 0; fling < 12; ++fling) {
    Fling();
    Wait(0.2f);
  }
  Wait(1.5f);
  EXPECT_EQ(CatState(), TazzleState::Dizzy);
  Wait(1);

  std::vector<float> positions;
  std::vector<VehicleType> types;
  for (auto* vehicle : At().GetComponentsInChildren<Garage::VehicleController>()) {
    const Engine::Transform& transform = vehicle->GetTransform();
    EXPECT_NEAR(transform.GetPosition().Y, 0.05f, 0.15f) << vehicle->GetName();
    EXPECT_NEAR(Engine::DeltaAngle(0, transform.GetAngle()), 0, 2) << vehicle->GetName();
    positions.push_back(transform.GetPosition().X);
    types.push_back(vehicle->GetVehicleType());
  }
  // After so many flings the order of the children need not be that of the row, so they are sorted
  // before neighbours are compared.
  std::ranges::sort(positions);
  // Going round must move the vehicles and not copy or lose any: each type is there once, Unknown
  // not at all.
  for (auto [name, type] : Engine::EnumNames<VehicleType>::Values)
    EXPECT_EQ(std::ranges::count(types, type), type == VehicleType::Unknown ? 0 : 1) << name;
  EXPECT_NEAR(XOf(Middle()), 0, 0.05f);
  // Even steps of 4 show that the row has neither a gap nor two vehicles in one place.
  for (size_t i = 1; i < positions.size(); ++i) EXPECT_NEAR(positions[i] - positions[i - 1], 4, 0.05f);
}

TEST_F(GarageTest, TheButtonChoosesInTheMiddleOfAFlingAndTheCatStillLeaves) {
  Fling();
  // Follows the fling without a wait. The vehicle chosen now must also be the one in the middle
  // when the row has come to rest.
  Tap(At("ContinueButton").GetTransform().GetPosition().XY());
  Wait(1.5f);
  EXPECT_EQ(Story().GetVehicle(), Middle().GetVehicleType());
  EXPECT_EQ(CatState(), TazzleState::Out);
}

TEST_F(GarageTest, TheDoorTurnsRoundWhereItIsAndIgnoresWhatItDoesAlready) {
  Door().Close(true);
  Wait(0.3f);
  // The door is closing already, so this must change nothing: after 0.3 seconds it is still about
  // 0.7 open.
  Door().Close(false);
  const float openness = Door().GetOpenness();
  EXPECT_NEAR(openness, 0.7f, 0.1f);
  Door().Open(true, 0.5f);
  Wait(0.6f);
  // 0.6 seconds after Open the door is still where it was turned round. It goes up from there,
  // without a jump to either end.
  EXPECT_NEAR(Door().GetOpenness(), openness, 0.01f);
  Wait(1.6f);
  EXPECT_EQ(Door().GetState(), DoorState::Open);
  EXPECT_NEAR(Door().GetTransform().GetPosition().Y, 3.26f, 0.01f);
}

using GarageCloudTest = KestrowFixture;

TEST_F(GarageCloudTest, DriftsToTheLeftAndComesRoundAgain) {
  Build(R"(
    Components: {Engine.BoxCollider: {Size: [4, 1]}}
    Children: [{Name: Cloud, Components: [Kestrow.Garage.CloudController]}])");
  RunFrames();
  Engine::Transform& cloud = At("Cloud").GetTransform();
  // The box is 4 wide, from -2 to 2. The cloud crosses the left edge after 0.01 and comes in again
  // at 2. At 1.935 it has gone another 0.065, about 0.075 in the second.
  cloud.SetPosition({-1.99f, 0});
  Wait(1);
  EXPECT_NEAR(cloud.GetPosition().X, 1.935f, 0.03f);
}

struct CountingButton final : Garage::ContinueButton {
  // Replaces the button's own action, so a tap is only counted and leads nowhere.
  void OnTap() override { ++Taps; }
  int Taps = 0;
};

using ContinueButtonTest = KestrowFixture;

TEST_F(ContinueButtonTest, IsInFullViewOnTheNarrowestScreen) {
  Engine::Device::Reshape(1.25f);
  for (auto [scene, name] :
       {std::pair{"packing", "ContinueButton"}, {"fuel", "ExitButton"}, {"wash", "ExitButton"}}) {
    BuildScene(scene);
    RunFrames();
    // It pulses.
    const Engine::Vector3 edge = At(name).GetTransform().PointToScene({0.95f, 0});
    EXPECT_LT(Get<Engine::Camera>("Camera").SceneToViewport(edge).X, 1) << scene;
    Destroy(&At());
  }
  // The shape belongs to the device and not to the scene, so it has to be given back for the tests
  // that follow.
  Engine::Device::Reshape(0);
}

TEST_F(ContinueButtonTest, AnswersTheFirstFingerThatLiftsOnItOnceItHasAppeared) {
  // Without a touch area or a camera of its own.
  Build(R"(
    Children:
      - {Name: Camera, Template: templates/demo/camera.yaml}
      - {Name: Button, Children: [{Name: Disc, Picture: pictures/ui/arrow-button.svg}]})");
  auto& button = At("Button").AddComponent<CountingButton>();
  RunFrames();
  button.Appear();
  Wait(0.8f);
  // 0.8 seconds after Appear the disc still has no size. This tap must not count, which the check
  // for 0 taps further down includes.
  Tap({0, 0});
  EXPECT_EQ(At("Button/Disc").GetTransform().GetLocalScale().X, 0);
  Wait(1.3f);
  EXPECT_EQ(At("Button/Disc").GetTransform().GetLocalScale().X, 1);

  Press({0, 0});
  // The second finger lifts on the button while the first still holds it, and the first then
  // slides off before it lifts. Neither may count.
  Press({0, 0}, 2);
  Release({0, 0}, 2);
  Move({3, 0});
  Release({3, 0});
  EXPECT_EQ(button.Taps, 0);
  Tap({0.5f, 0});
  EXPECT_EQ(button.Taps, 1);
}

}  // namespace Kestrow::Testing
