/*
 * Checks floating, waves and drag in water. Most tests build a small pond from text with BuildPond
 * and then drop props into it or strike its surface, while the last one drives through a pond tile
 * instead. Levels are measured against the pond's line at y = 0. Things need time to settle, so
 * the long waits come before checks of rest, while waves are sampled frame by frame.
 */
#include "playsets/kestrow/road/water/Buoyant.h"
#include "playsets/kestrow/road/water/Water.h"
#include "tests/playsets/kestrow/road/RoadsideFixture.h"

namespace Kestrow::Terrain {
namespace {

using namespace Engine;

struct WaterTest : Driving::RoadsideFixture {
  // Two metres deep, with its line at y = 0, and a hump at x = 3.
  Water& BuildPond() {
    if (!Camera::GetMain()) Build("{Tag: MainCamera, Position: [0, 0, -10], Components: [Engine.Camera]}");
    return *Build(R"(
      Components:
        Kestrow.Terrain.TileCurve:
          {AnchorA: [-5, 0], AnchorB: [5, 1], Curve: [[-5, 0], [-4, -2], [2, -2], [3, 1], [4, -2], [5, 0]]}
      Children:
        - Name: Water
          Layer: Sensor
          Components:
            Kestrow.Terrain.Water: {DepthAtCenter: 2, SplashTemplates: [templates/kestrow/road/effects/spray.yaml]}
        - {Name: Bed, Layer: Road, Components: [Kestrow.Terrain.TileCollider]})")
                .GetComponentInChildren<Water>();
  }
  // Starts the prop at y = 1, above the water line, so it falls in once frames run. Until then it
  // is exactly there, which the area test relies on.
  SceneObject& Drop(const std::string& prop, int x) {
    return Build("{Template: templates/kestrow/road/props/" + prop + ".yaml, Position: [" +
                     std::to_string(x) + ", 1]}",
                 &At());
  }
  // The upper edge of the surface mesh, so a crest anywhere in the pond raises it.
  static float GetTop(const Water& water) { return water.GetComponent<MeshRenderer>()->GetBounds().Max().Y; }
};

TEST_F(WaterTest, LightThingsFloatAndAConeSinks) {
  BuildPond();
  SceneObject &ball = Drop("ball", -3), &crate = Drop("crate", -1), &cone = Drop("cone", 1);
  Wait(12);
  EXPECT_NEAR(ball.GetTransform().GetPosition().Y, 0, 0.25f);
  EXPECT_NEAR(crate.GetTransform().GetPosition().Y, -0.1f, 0.25f);
  // The bed is at -2 under x = 1, so below -1.5 the cone lies on the bottom and does not hang
  // halfway.
  EXPECT_LT(cone.GetTransform().GetPosition().Y, -1.5f);
}

TEST_F(WaterTest, AWaveSpreadsAndDiesDownInItsOwnPondOnly) {
  Water& water = BuildPond();
  // A copy of the whole pond with no parent, to show that an impact on one surface leaves the
  // other flat.
  auto& other = *Clone(At(), nullptr).GetComponentInChildren<Water>();
  RunFrames(2);
  water.AddImpact({-1.03f, 0}, 0, 8);
  Wait(0.1f);
  EXPECT_GT(GetTop(water), 0.03f);
  EXPECT_LT(GetTop(other), 0.005f);
  float far = 0;
  // Reads the level before each frame and keeps the largest size, up or down. A single sample
  // could catch the wave just as it crosses zero.
  for (int frame = 0; frame < 90; ++frame, RunFrames())
    far = std::max(far, std::abs(water.CurrentWaterLevel(-1.8f)));
  EXPECT_GT(far, 0.01f);
  Wait(15);
  // Also over the hump.
  for (float x = -6; x < 6; x += 0.1f) EXPECT_NEAR(water.CurrentWaterLevel(x), 0, 0.05f) << x;
}

TEST_F(WaterTest, TheAreaOfABallIsANumberAlsoWhenItHasTurned) {
  BuildPond();
  SceneObject& ball = Drop("ball", 0);
  // The area of a disc does not depend on its angle, so the values below must hold after a turn as
  // well.
  ball.GetTransform().SetAngle(45);
  const float disc = Pi * 0.36f * 0.36f;
  // The ball has its centre at 1 and a radius of 0.36, so it reaches from 0.64 to 1.36. A level of
  // 0.6 covers nothing, 1 covers half and 1.4 the whole disc. At 1.18, half a radius above the
  // centre, the part under water is 80.45 percent.
  const std::pair<float, float> cases[] = {
      {0, 0}, {0.6f, 0}, {1, disc / 2}, {1.18f, disc * 0.8045f}, {1.4f, disc}};
  for (auto [level, area] : cases)
    EXPECT_NEAR(ball.GetComponent<Physics::Buoyant>()->GetAreaUnder(level), area, 0.002f) << level;
}

TEST_F(WaterTest, EveryVehicleIsSlowedByThePondAndGetsOutFromAStandstill) {
  Start("tiles/pond", {75, 0}, "[[-20, 0], [50, 0]]");
  for (auto [name, type] : EnumNames<VehicleType>::Values) {
    if (type == VehicleType::Unknown) continue;
    SCOPED_TRACE(name);
    ChangeTo(type);
    ParkAt(25);
    DriveTo(54);
    float before = Speed();
    DriveTo(63);
    // The water has to take more than a twentieth of the speed: one that came at 10 must be below
    // 9.5.
    EXPECT_LT(Speed(), before * 0.95f);
    ParkAt(60);
    Wait(1);
    // Starts from rest at 60. Nothing is checked afterwards, because getting to 68 is the test.
    DriveTo(68);
  }
}

}  // namespace
}  // namespace Kestrow::Terrain
