/*
 * Checks that the shadows keep to the road below their owners: how many show, and where they lie,
 * how they turn and how wide they are. The shadows are added under a scene that already stands, so
 * AddShadows comes after the fixture's start call, and it runs two frames before anything is read.
 */
#include "engine/drawing/MeshRenderer.h"
#include "tests/playsets/kestrow/driving/DrivingFixture.h"

namespace Kestrow::Driving {
namespace {

using namespace Engine;

struct RoadShadowsTest : DrivingFixture {
  void AddShadows() {
    Build("{Name: Shadows, Template: templates/kestrow/driving/shadows.yaml}", &At());
    RunFrames(2);
  }
  // Those that are shown.
  std::vector<MeshRenderer*> Shadows() { return At("Shadows").GetComponentsInChildren<MeshRenderer>(); }
};

TEST_F(RoadShadowsTest, WhoHasGotInHasNoneOfTheirOwn) {
  StartGettingIn();
  AddShadows();
  // One each for the vehicle, the driver and the suitcase. Below, the driver's is gone and the
  // order of the others is kept.
  EXPECT_EQ(Shadows().size(), 3);
  Driver().ConnectToVehicle(Vehicle());
  RunFrames(2);
  ASSERT_EQ(Shadows().size(), 2);
  EXPECT_NEAR(PositionOf(*Shadows()[0]).X, Vehicle().GetBounds().Center.X, 0.01);
  EXPECT_NEAR(PositionOf(*Shadows()[1]).X, PositionOf(Suitcase()).X, 0.1);
}

TEST_F(RoadShadowsTest, ItLiesAlongTheRoadAndStaysDownWhenTheVehicleFlies) {
  StartDriving("[[-20, 0], [20, 0], [60, 10], [220, 10]]");
  AddShadows();
  // Halfway up the slope from 20 to 60 the road is at 5, so the vehicle is just above it. At 8 it
  // flies, and the shadow must stay near 5 and shrink.
  Vehicle().SetPosition({40, 5.1f});
  Wait(0.5f);
  const Transform& shadow = Shadows().at(0)->GetTransform();
  const float width = shadow.GetLocalScale().X;
  EXPECT_NEAR(shadow.GetAngle(), std::atan2(10.0f, 40.0f) * RadiansToDegrees, 0.5);

  Vehicle().SetPosition({40, 8});
  RunFrames(2);
  EXPECT_NEAR(shadow.GetPosition().Y, 5, 0.3);
  EXPECT_LT(shadow.GetLocalScale().X, 0.8f * width);
}

TEST_F(RoadShadowsTest, AtSpeedItGoesOnInEveryFrame) {
  StartDriving("[[-20, 0], [20, 0], [60, 20]]");
  AddShadows();
  SetVelocity({9, 0});
  RunFrames(3);
  const Transform& shadow = Shadows().at(0)->GetTransform();
  for (int frame = 0; frame < 12; ++frame) {
    const float before = shadow.GetPosition().X;
    RunFrames();
    EXPECT_NEAR(shadow.GetPosition().X - before, Speed() / 60, 0.01) << frame;
  }

  // Also while the vehicle tilts, as it comes to a slope.
  Vehicle().SetPosition({17, 0.1f});
  SetVelocity({9, 0});
  Wait(0.3f);
  const auto getSpan = [&] { return Vector2(shadow.GetPosition().X, shadow.GetLocalScale().X); };
  for (int pair = 0; pair < 10; ++pair) {
    const Vector2 first = getSpan();
    RunFrames();
    const Vector2 second = getSpan();
    RunFrames();
    // Compares the third frame with what the first two foretell. Places 10, 10.15 and 10.3 give
    // 10.3 - 10.15 - 0.15 = 0, while a frame in which the shadow stood still would give -0.15.
    const Vector2 error = getSpan() - second - (second - first);
    EXPECT_NEAR(error.X, 0, 0.01) << pair;
    EXPECT_NEAR(error.Y, 0, 0.008) << pair;
  }
}

}  // namespace
}  // namespace Kestrow::Driving
