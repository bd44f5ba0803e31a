/*
 * Tries out what single vehicles do besides driving: puffs of the train, the fire truck's siren,
 * bubbles from the bathtub and scoops that fall off the ice cream truck. Each test shows one
 * vehicle, drives its motor or sets its speed, and counts what lies in its effects container. An
 * effect leaves that container when it goes back to its pool, so an empty one means that
 * everything was returned.
 */
#include "playsets/kestrow/driving/extras/SirenController.h"
#include "playsets/kestrow/driving/extras/VehiclePuff.h"
#include "playsets/kestrow/driving/extras/bathtub/BathtubBubble.h"
#include "playsets/kestrow/driving/extras/icecream/IceCream.h"
#include "playsets/kestrow/driving/extras/icecream/IceCreamDroplet.h"
#include "tests/playsets/kestrow/vehicles/VehicleFixture.h"

using namespace Engine;

namespace Kestrow::Driving {

using VehicleExtrasTest = Testing::VehicleFixture;

TEST_F(VehicleExtrasTest, PuffsComeFasterAtSpeedAndAreUsedAgain) {
  Show("Train");
  // At a standstill a second puff comes about a hundred frames after the first, so one is out
  // after 98 frames and two after 102.
  RunFrames(98);
  EXPECT_EQ(Effects<VehiclePuff>().size(), 1u);
  RunFrames(4);
  EXPECT_EQ(Effects<VehiclePuff>().size(), 2u);
  RunFrames(1000);
  // Some ten puffs are due in this time, yet no more than three exist, because finished ones are
  // used again.
  EXPECT_LE(At().GetComponentsInChildren<VehiclePuff>().size(), 3u);
  EXPECT_LE(At("Fleet/Train").GetComponentsInChildren<VehiclePuff>(true).size(), 2u);

  Motor().Gas(1);
  Wait(6);
  EXPECT_GT(Effects<VehiclePuff>().size(), 35u);
  At("Camera").GetTransform().SetPosition({0, 500, -10});
  RunFrames(3);
  EXPECT_LE(Effects<VehiclePuff>().size(), 1u) << "culled";
}

TEST_F(VehicleExtrasTest, SirenIsLitWhileTheMotorRuns) {
  Show("FireTruck");
  const MaterialProperties& beams = Get<Renderer>("Fleet/FireTruck/Extras/Siren/Effect").GetOverrides();
  // The second round shows that the siren lights up again after it was turned off.
  for (int i = 0; i < 2; ++i) {
    Motor().Neutral();
    Wait(0.2f);
    const float angle = *beams.FindFloat("_Radians");
    Motor().Gas(1);
    RunFrames();
    EXPECT_EQ(*beams.FindFloat("_Scale"), 0.5f);
    EXPECT_GT(*beams.FindFloat("_Radians"), angle);
    Motor().TurnOff();
    Wait(0.2f);
    EXPECT_EQ(*beams.FindFloat("_Scale"), 0);
  }
}

TEST_F(VehicleExtrasTest, BubblesRiseFromTheRimAndThickenAtSpeed) {
  Show("Bathtub");
  Wait(5);
  const auto bubbles = Effects<Bathtub::BathtubBubble>();
  EXPECT_THAT(bubbles.size(), testing::AllOf(testing::Ge(4u), testing::Le(6u)));
  for (const auto* bubble : bubbles) {
    EXPECT_NEAR(bubble->GetTransform().GetPosition().X, 0, 0.9f);
    EXPECT_GT(bubble->GetTransform().GetPosition().Y, 0.8f);
  }
  Motor().Gas(1);
  Wait(4);
  EXPECT_GT(Effects<Bathtub::BathtubBubble>().size(), 100u);
}

TEST_F(VehicleExtrasTest, OnlyALurchForwardSpillsScoopsAndEachSplashesInItsColours) {
  using namespace IceCreamTruck;
  RigidBody& truck = Show("IceCreamTruck").GetRigidbody();
  Wait(1);
  Motor().Gas(-1);
  Wait(0.3f);
  EXPECT_THAT(Effects<IceCream>(), testing::IsEmpty());

  Motor().Neutral();
  // Jumps to a speed of 1 within a single frame, which is the lurch that throws off a scoop.
  truck.SetVelocity({1, 0});
  RunFrames();
  ASSERT_EQ(Effects<IceCream>().size(), 1u);
  // Kept as a Ref, because the scoop is looked at again after it has landed.
  const Ref<IceCream> scoop = Effects<IceCream>()[0];
  EXPECT_EQ(scoop->GetComponentsInChildren<IceCreamColors>().size(), 1u);
  EXPECT_LT(Vector3::Distance(scoop->GetComponentInChildren<Renderer>()->GetBounds().Center,
                              scoop->GetTransform().GetPosition()),
            0.05f);
  const std::vector<Color> colors = scoop->GetColors();
  // No other may land before it.
  At("Fleet/IceCreamTruck/Extras/Scoops").SetActive(false);
  // A scoop is switched off when it hits the road, and its droplets are out at that moment.
  RunUntil([&] { return !scoop->GetSceneObject().IsActive(); });

  std::vector<Color> splash;
  for (const IceCreamDroplet* droplet : Effects<IceCreamDroplet>()) {
    splash.push_back(*droplet->GetComponent<Renderer>()->GetOverrides().FindColor("Color"));
    EXPECT_NEAR(droplet->GetTransform().GetPosition().Y, 0.1f, 0.2f);
  }
  // Two droplets for each of the scoop's three colours, in the order of the colours.
  EXPECT_THAT(splash, testing::ElementsAre(colors[0], colors[0], colors[1], colors[1], colors[2], colors[2]));
  Wait(1.5f);
  EXPECT_EQ(Vehicle().GetEffectsContainer().GetChildCount(), 0u);
}

TEST_F(VehicleExtrasTest, ScoopsThatMissTheRoadComeBack) {
  Show("IceCreamTruck");
  // The road begins at -150, so one unit from its end a scoop can fall past it. Without a landing
  // to end it, it must still find its way back.
  Vehicle().SetPosition({-149, 0});
  Wait(0.5f);
  Vehicle().GetRigidbody().SetVelocity({0.5f, 0});
  RunFrames();
  ASSERT_THAT(Effects<IceCreamTruck::IceCream>(), testing::Not(testing::IsEmpty()));
  Wait(8);
  EXPECT_THAT(Effects<IceCreamTruck::IceCream>(), testing::IsEmpty());
}

}  // namespace Kestrow::Driving
