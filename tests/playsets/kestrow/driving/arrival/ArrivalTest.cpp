/*
 * Follows an arrival from the vehicle entering the destination's area to the touch that leaves the
 * scene, and checks how a host greets. BuildDestination comes after the driving scene is built,
 * because it adds the arrival to that scene, and RunTo then lets time pass until the wanted state
 * is there. The sequence goes from Disabled and Waiting through JumpOut and Photo to WaitForExit
 * and Navigate. The tests look at what moves it on: the vehicle, the driver, a time limit or a
 * touch.
 */
#include "engine/drawing/MeshRenderer.h"
#include "playsets/kestrow/LayerMask.h"
#include "playsets/kestrow/driving/arrival/ArrivalCharacter.h"
#include "playsets/kestrow/driving/arrival/DelayTransition.h"
#include "playsets/kestrow/driving/arrival/DestinationController.h"
#include "playsets/kestrow/driving/arrival/PhotoFlash.h"
#include "tests/playsets/kestrow/driving/DrivingFixture.h"

using namespace Engine;
using KippoPhoto::PhotoFlashState;

namespace Kestrow::Destination {
namespace {

using State = DestinationController::State;

struct ArrivalTest : Driving::DrivingFixture {
  // With neither hosts nor a photo, unless the fields name them.
  DestinationController& BuildDestination(float x, const std::string& fields = "") {
    // The area is 8 wide around x, so an arrival at 3 reaches from -1 to 7. `fields` become
    // members of the controller's own settings.
    SceneObject& object =
        Build("{Name: Arrival, Position: [" + std::to_string(x) +
                  ", 1], Components: {Engine.BoxCollider: {IsTrigger: true, Size: [8, 20]}, "
                  "Kestrow.Destination.DestinationController: {" +
                  fields + "}}}",
              &At());
    object.SetLayer(Kestrow::LayerMask::NameToLayer("Sensor"));
    return *object.GetComponent<DestinationController>();
  }
  void RunTo(const DestinationController& arrival, State state) {
    RunUntil([&] { return arrival.GetCurrentState() == state; });
  }
};

TEST_F(ArrivalTest, AVehicleThatIsThereFromTheStartMustLeaveAndComeAgain) {
  BuildScene();
  DestinationController& arrival = BuildDestination(2);
  Wait(2);
  // The area reaches from -2 to 6 and the vehicle starts inside it, which does not count as an
  // arrival.
  EXPECT_EQ(arrival.GetCurrentState(), State::Disabled);
  Vehicle().SetPosition({20, 0});
  Wait(0.1f);
  // Leaving the area is what arms the destination, and only the next entry stops the vehicle.
  EXPECT_EQ(arrival.GetCurrentState(), State::Waiting);
  Vehicle().SetPosition({2, 0});
  Wait(0.1f);
  EXPECT_EQ(Scene().GetState(), Driving::DrivingState::StoppingAtDestination);
}

TEST_F(ArrivalTest, ADriverWhoLandsLateDoesNotSetTheSequenceBack) {
  StartDriving();
  DestinationController& arrival = BuildDestination(3);
  RunTo(arrival, State::JumpOut);
  EXPECT_NEAR(Vehicle().GetPosition().X, 2.25f, 0.2f);
  // Without its driver nobody reports a landing, so the sequence has to move on by its own time
  // limit. That has not run out after 6.9 seconds.
  Driver().SetEnabled(false);
  Wait(6.9f);
  EXPECT_EQ(arrival.GetCurrentState(), State::JumpOut);
  RunTo(arrival, State::Photo);

  // The report is raised by hand once the photo has begun. It must be ignored, or the sequence
  // would fall back.
  Driver().OnArrivedAtDestination.Raise(Driver());
  EXPECT_EQ(arrival.GetCurrentState(), State::Photo);
  // Without a photo it goes on all the same.
  Wait(2.1f);
  EXPECT_EQ(arrival.GetCurrentState(), State::WaitForExit);
}

TEST_F(ArrivalTest, ThePostcardComesBehindTheFlashFillsTheViewAndOnlyThenATouchLeaves) {
  StartDriving();
  DestinationController& arrival =
      BuildDestination(3, "PhotosTemplate: templates/kestrow/arrival/photos/egypt.yaml");
  RunTo(arrival, State::Photo);
  const Camera& camera = *Camera::GetMain();
  // The card is an instance made from the photo's template, which gives its name the ending.
  const MeshRenderer& card = Get<MeshRenderer>("Camera/Postcard(Clone)");
  const PhotoFlash& flash = Get<PhotoFlash>("Camera/PhotoFlash");

  RunUntil([&] { return flash.GetState() == PhotoFlashState::Black; });
  // The upper right corner of the view is (1, 1), so the black quad has to fill the view exactly.
  Vector3 corner = camera.SceneToViewport(Get<MeshRenderer>("Camera/PhotoFlash/Quad").GetBounds().Max());
  EXPECT_NEAR(corner.X, 1, 0.001f);
  EXPECT_NEAR(corner.Y, 1, 0.001f);
  RunUntil([&] { return flash.GetState() == PhotoFlashState::White; });
  // Even at full white the card is not in view yet, so the flash hides its coming.
  EXPECT_FALSE(camera.CanSee(card.GetBounds()));

  // A touch during the photo must be without effect. The same tap leaves once the state is
  // WaitForExit.
  Tap(Sky(0.5f));
  EXPECT_EQ(arrival.GetCurrentState(), State::Photo);
  RunTo(arrival, State::WaitForExit);
  // Also when the window goes to full screen and back.
  for (float aspect : {0.0f, 1.25f, 2.2f}) {
    Device::Reshape(aspect);
    RunFrames();
    corner = camera.SceneToViewport(card.GetBounds().Max());
    // Whether the card meets the sides or the top first depends on the shape of the screen, so the
    // larger share counts. It leaves a margin of about 0.05.
    EXPECT_NEAR(std::max(corner.X, corner.Y), 0.95f, 0.02f) << aspect;
  }
  Tap(Sky(0.5f));
  EXPECT_EQ(arrival.GetCurrentState(), State::Navigate);
}

TEST_F(ArrivalTest, AHostGreetsAsIsTheCustomOfThePlace) {
  // First is the part of the host that is active right after the greeting starts, and Last the one
  // active three seconds later.
  const struct {
    LocationType Location;
    std::string Fields, First, Last;
  } cases[] = {
      {LocationType::Beach, "", "ExcitedLoopIn", "ExcitedLoop"},
      {LocationType::Japan, "", "Bow", "Bow"},
      {LocationType::Japan, "LocationGreetings: [{LocationType: Japan}]", "ExcitedLoopIn", "ExcitedLoop"},
      {LocationType::City, "DefaultGreetings: [Cartwheel]", "Idle", "Idle"},
      {LocationType::City, "DefaultGreetings: []", "Idle", "Idle"},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.Fields);
    // The greeting depends on the location, which is therefore set before the host is built.
    Story().SetLocation(one.Location);
    Build(
        "{Template: templates/kestrow/host.yaml, With: {Host: tolly}, "
        "Components: {Kestrow.Destination.ArrivalCharacter: {" +
        one.Fields + "}}}");
    RunFrames();
    Get<ArrivalCharacter>().Greet();
    EXPECT_TRUE(At(one.First).IsActive());
    Wait(3);
    EXPECT_TRUE(At(one.Last).IsActive());
  }
  // The five cases together may log exactly one message, so the others have to pass in silence.
  EXPECT_EQ(log.Take().size(), 1u);
}

TEST_F(ArrivalTest, ADelayTransitionTakesItsTime) {
  DelayTransition& delay = DelayTransition::Create(0.5f);
  // The task needs running frames to get on. It is looked at 0.1 seconds before and after its end
  // at 0.5.
  TaskHandle run = delay.StartTask(delay.Run());
  Wait(0.4f);
  EXPECT_TRUE(run.IsRunning());
  Wait(0.2f);
  EXPECT_FALSE(run.IsRunning());
}

}  // namespace
}  // namespace Kestrow::Destination
