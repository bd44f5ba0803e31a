/*
 * Builds the road scene several times within a test and checks which trip comes up and where the
 * vehicle is put. The choice of a bonus trip and the saved trip are set through static calls or by
 * a long hold, and take effect at the next StartScene. So the order matters: first activate or
 * save, then start. Seeds and positions are compared across scenes to show what carries over and
 * what is used up.
 */
#include "playsets/kestrow/road/trip/MultiTripController.h"
#include "playsets/kestrow/road/trip/TripBuilder.h"
#include "tests/playsets/kestrow/driving/DrivingFixture.h"

namespace Kestrow::Terrain {
namespace {

using namespace Engine;

struct BonusTripTest : Driving::DrivingFixture {
  // In place of the one before. Answers the name of its trip.
  std::string StartScene() {
    // The exchange answers the old flag and sets it, so the first call destroys nothing and later
    // ones remove the scene before.
    if (std::exchange(m_HasScene, true)) Destroy(&At());
    RunFrames();
    BuildScene();
    // The trip that comes with the scene is switched off, and the trips built below take its
    // place.
    At("Trip").SetActive(false);
    // The sky asks for a camera in the same text.
    Build(
        "{Name: Land, Children: [{Name: Camera, Components: [Engine.Camera]}, {Name: Trips, Template: "
        "templates/kestrow/road/trips.yaml}]}",
        &At());
    Wait(0.1f);
    return TripBuilder::GetCurrent()->GetName();
  }
  void Hold(float seconds) {
    for (int finger : {1, 2, 3}) Press(Sky(0.2f * static_cast<float>(finger)), finger);
    Wait(seconds);
    // Cancelled, not released, so that the end of a hold does not count as a tap.
    for (int finger : {1, 2, 3}) CancelFinger(finger);
  }

  bool m_HasScene = false;
};

TEST_F(BonusTripTest, EachLongHoldOfThreeFingersMovesOnToTheNextBonusTrip) {
  EXPECT_EQ(StartScene(), "Country");
  // Two holds of 2.8 seconds neither count nor add up. Below, one of 7 counts once and two of 3.1
  // count twice, so the limit lies between 2.8 and 3.1 and a hold moves on by one trip at most.
  Hold(2.8f);
  Hold(2.8f);
  EXPECT_EQ(StartScene(), "Country");
  Hold(7);
  EXPECT_EQ(StartScene(), "Sweets");
  Hold(3.1f);
  Hold(3.1f);
  EXPECT_EQ(StartScene(), "Winter");
  // No hold came before this start: a chosen bonus trip lasts for one scene.
  EXPECT_EQ(StartScene(), "Country");
}

TEST_F(BonusTripTest, TheWinterNightEndsBeforeTheDestination) {
  MultiTripController::ActivateBonusLevel();
  MultiTripController::ActivateBonusLevel();
  // ASSERT, because the path looked up next belongs to the Winter trip.
  ASSERT_EQ(StartScene(), "Winter");
  const SceneObject& stars = At("Land/Trips/Winter/Sky/Far/Light");
  EXPECT_TRUE(stars.IsActive());
  // The sky goes with this camera.
  At("Land/Camera").GetTransform().SetPosition({TripBuilder::GetCurrent()->GetRoadBounds().Max().X - 40, 0});
  Wait(0.1f);
  EXPECT_FALSE(stars.IsActive());
}

TEST_F(BonusTripTest, ASavedTripGoesOnAlsoOnTheRoadOfAnother) {
  MultiTripController::ActivateBonusLevel();
  StartScene();
  // Copied now, since the next StartScene destroys the builder they come from.
  TripBuilder::Seeds seeds = TripBuilder::GetCurrent()->GetTripRandomSeeds();
  TripBuilder::SaveTrip({20, 0});
  // Nothing was activated since, so it is the saved trip that brings Sweets back, with its seeds
  // and its position.
  EXPECT_EQ(StartScene(), "Sweets");
  EXPECT_EQ(TripBuilder::GetCurrent()->GetTripRandomSeeds(), seeds);
  EXPECT_NEAR(Vehicle().GetPosition().X, 20, 0.1f);

  // Far below that road.
  TripBuilder::SaveTrip({420, -50});
  // Activated after saving, so Winter replaces the saved trip. Its road does not pass through y =
  // -50, yet the vehicle must keep its x and stand on it.
  MultiTripController::ActivateBonusLevel();
  MultiTripController::ActivateBonusLevel();
  EXPECT_EQ(StartScene(), "Winter");
  EXPECT_NEAR(Vehicle().GetPosition().X, 420, 0.5f);
  Wait(0.2f);
  // A wheel on the road shows that the vehicle was set on it and is not falling past it.
  EXPECT_TRUE(Vehicle().AnyWheelRecentlyCollidedWithRoad());
  EXPECT_EQ(Scene().GetState(), Driving::DrivingState::Driving);
  EXPECT_TRUE(Vehicle().GetDriver() && Vehicle().GetSuitcase());

  // As the map and the garage do.
  TripBuilder::SaveTrip({20, 0});
  TripBuilder::ClearSavedTrip();
  EXPECT_EQ(StartScene(), "Country");
}

}  // namespace
}  // namespace Kestrow::Terrain
