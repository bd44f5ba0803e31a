/*
 * Checks what moves in the park's sky: fireworks, the moon behind them, colour ramps, a bobbing
 * kite and the flag. The fireworks tests build a night scene, pan the view to where rockets rise
 * and look for the rocket's emitter, which exists only while one is flying or bursting. The other
 * tests build single objects and read back what they give the renderer or the transform.
 */
#include "engine/drawing/MeshRenderer.h"
#include "playset/core/parallax/ParallaxProjector.h"
#include "playsets/glimmet/fireworks/RocketParticles.h"
#include "playsets/glimmet/flag/FlagMeshGenerator.h"
#include "playsets/glimmet/periodic/PeriodicDrivers.h"
#include "playsets/glimmet/sky/Gradient.h"
#include "tests/playset/PieceFixture.h"

using namespace Engine;
using namespace Glimmet::Spots::Fireworks;

namespace {

struct ParkSkyTest : KippoPlayset::Testing::PieceFixture {
  // One patch of the park's fireworks at x = 40, by night.
  void BuildNight() {
    Build(R"({Template: templates/playset/scene.yaml, With: {Size: 8, Right: 60,
      Backdrop: [{Name: Sky, Position: [40, 0], Template: templates/glimmet/fireworks/patch.yaml}],
      Sounds: [{Name: Rise}, {Name: Bloom}, {Name: Pop}]}})");
    RunFrames();
    Get<KippoPlayset::Time::TimeStateManager>().SetTime(KippoPlayset::Time::TimeState::Night);
  }
  // Sets the projector's position directly, so the view jumps there without a finger that could
  // touch a rocket on the way.
  void View(float x) {
    Get<KippoPlayset::Parallax::ParallaxProjector>("Pan/World").SetParallaxPosition({x, 0});
  }
  // Knows a rocket by its MultipleSubemitterOnTrigger and gives the first one found, or null while
  // there is none.
  static ParticleEmitter* FindRocket() {
    auto* rocket = FindComponent<MultipleSubemitterOnTrigger>();
    return rocket ? rocket->GetComponent<ParticleEmitter>() : nullptr;
  }
};

TEST_F(ParkSkyTest, RocketsRiseOnlyInViewAndBurstWhereTheyAreTouchedAfterAPan) {
  BuildNight();
  Wait(6);
  // The patch is at x = 40, out of view from the start, so even six seconds of night bring no
  // rocket.
  EXPECT_FALSE(FindRocket());
  View(38);
  RunFrames(3);
  // A Ref turns false once its object is gone, which the last check of this test relies on. A
  // plain pointer could not tell.
  const Ref<ParticleEmitter> rocket = FindRocket();
  ASSERT_TRUE(rocket);
  Wait(1);
  View(41);
  // Worked out after the pan, since the place of the particle in the scene may change with the
  // view.
  const Vector2 position = rocket->ToScene(rocket->GetParticles()[0].Position);
  // The finger lands one unit beside the rocket, which is near enough. The burst must still be
  // within 0.4 of the rocket, so it may not open under the finger.
  Down(1, position + Vector2(1, 0));
  RunFrames(2);
  EXPECT_EQ(rocket->GetCount(), 0u);
  const ParticleEmitter* burst =
      rocket->GetComponentInChildren<FireworksParallaxParticles>()->GetCurrentSystem();
  ASSERT_TRUE(burst);
  EXPECT_LT((burst->GetBounds().Center.XY() - position).Length(), 0.4f);
  // The rocket's trigger must be gone from the driver as soon as it has burst, so that it cannot
  // be set off again.
  EXPECT_TRUE(FindComponent<FireworksDriver>()->GetTriggers().empty());
  Wait(3);
  EXPECT_FALSE(rocket);
}

TEST_F(ParkSkyTest, AShowThatIsSwitchedOffHalfWayBlocksNoOther) {
  BuildNight();
  View(40);
  const auto& driver = *FindComponent<FireworksDriver>();
  RunUntil([&] { return driver.IsBusy(); });
  // Switched off in the middle of a show, the driver never gets to its end, so it has to give up
  // its busy state by itself.
  driver.GetSceneObject().SetActive(false);
  driver.GetSceneObject().SetActive(true);
  EXPECT_FALSE(driver.IsBusy());
}

TEST_F(ParkSkyTest, ASunblockerCoversTheParticlesOfAnUprightEmitter) {
  Build(R"(
    Position: [0, -2]
    Angle: 90
    Components: [Engine.ParticleEmitter, Engine.BoxCollider, Glimmet.Spots.Fireworks.ParticleSunblocker])");
  // The particles are at heights 3 and 7 with x = 4. The box must reach past the upper one to 7.8,
  // but not down to 1 and not one unit to the side.
  for (float y : {3.0f, 7.0f}) Get<ParticleEmitter>().Emit({4, y}, {}, 5, 0.2f);
  RunFrames(2);
  EXPECT_TRUE(Get<BoxCollider>().Contains({4, 7.8f}));
  EXPECT_FALSE(Get<BoxCollider>().Contains({4, 1}));
  EXPECT_FALSE(Get<BoxCollider>().Contains({5, 5}));
}

TEST_F(ParkSkyTest, AFingerOnARocketBeforeTheMoonDoesNotEndTheNight) {
  using namespace KippoPlayset::Time;
  Build(R"({Template: templates/playset/scene.yaml, With: {Size: 8, Right: 60,
    Backdrop: [{Template: templates/glimmet/land/backdrop.yaml}], Sounds: [{Name: Rise}, {Name: Bloom}, {Name: Pop}]}})");
  RunFrames();
  auto& time = Get<TimeStateManager>();
  time.SetTime(TimeState::Night);
  Wait(3);
  RunUntil([] { return FindRocket(); });
  RunFrames(2);
  auto getMoon = [] { return FindSceneObject("Moon")->GetTransform().GetPosition().XY(); };
  // Taps the moon and tells whether it is still night 0.3 seconds later. False means that the tap
  // got through to the moon. The moon is looked up anew each time, as it may have moved.
  auto isNightAfterATap = [&] {
    const Vector2 moon = getMoon();
    Down(1, moon);
    Up(1, moon);
    Wait(0.3f);
    return time.GetTimeState() == TimeState::Night;
  };
  Particle& rocket = FindRocket()->GetParticles()[0];
  // Shifts the particle by the difference between its place in the scene and a point one unit
  // right of the moon, so that a tap on the moon is also a touch on the rocket.
  rocket.Position += getMoon() + Vector2(1, 0) - FindRocket()->ToScene(rocket.Position);
  RunFrames();
  EXPECT_TRUE(isNightAfterATap()) << "the rocket bursts";
  EXPECT_TRUE(isNightAfterATap()) << "its stars are still there";
  // Taps again and again until one ends the night, which shows that the moon can be touched once
  // the stars are gone.
  RunUntil([&] { return !isNightAfterATap(); });
}

TEST_F(ParkSkyTest, ARampHasAColumnForEachGradient) {
  Build(R"(
    Components:
      Engine.MeshRenderer: {Materials: [materials/ramp.yaml]}
      Glimmet.Gradient: {GradientColors: [[[0, "#000000"], [1, "#ff0000"]], [[0, "#0000ff"]]]})");
  RunFrames();
  Get<Glimmet::Gradient>().SetProgress(1.7f);
  const MaterialProperties& values = Get<MeshRenderer>().GetOverrides();
  // A progress of 1.7 is cut to 1.
  EXPECT_EQ(*values.FindFloat("_Progress"), 1);
  const std::vector<Color32>& pixels = (*values.FindTexture("_MainTex"))->GetPixels();
  // Two gradients make two columns of 128 rows, stored row by row. Pixels 254 and 255 are thus the
  // last row: red at the end of the first gradient, and blue from the second, whose single stop
  // fills its column.
  ASSERT_EQ(pixels.size(), 2u * 128);
  EXPECT_EQ(pixels[254], Color32(Color(1, 0, 0)));
  EXPECT_EQ(pixels[255], Color32(Color(0, 0, 1)));
}

TEST_F(ParkSkyTest, ARampWithoutGradientsRunsFromBlackToWhite) {
  Build(
      "Components: {Engine.MeshRenderer: {Materials: [materials/ramp.yaml]}, Glimmet.Project.Gradient: {}}");
  RunFrames();
  const std::vector<Color32>& pixels =
      (*Get<MeshRenderer>().GetOverrides().FindTexture("_MainTex"))->GetPixels();
  // Without any gradient there is still one column of 128 pixels, so the material has a texture to
  // draw with.
  ASSERT_EQ(pixels.size(), 128u);
  EXPECT_EQ(pixels.front(), Color32(Color(0, 0, 0)));
  EXPECT_EQ(pixels.back(), Color32(Color(1, 1, 1)));
}

TEST_F(ParkSkyTest, ABobStartsAnewFromWhereItIs) {
  BuildScene(R"({Name: Kite, Components: {KippoPlayset.Core.Moveable: {},
    Glimmet.Spots.PeriodicMotion.PeriodicBobDriver: {StartEnabled: false, BobWave: {Amplitude: 0.5, Frequency: 1}}}})");
  SceneObject& kite = At("Pan/World/Places/Kite");
  // The kite is moved after it was built and before the bob is enabled. The bob must swing about
  // this height: 3 and the amplitude of 0.5 make 3.5.
  kite.GetTransform().SetLocalPosition({0, 3, 0});
  kite.GetComponent<Glimmet::Spots::PeriodicMotion::PeriodicBobDriver>()->EnableBob(false);
  RunFrames(31);
  EXPECT_NEAR(kite.GetTransform().GetLocalPosition().Y, 3.5f, 0.01f);
}

TEST_F(ParkSkyTest, TheFlagFluttersTheMoreTheHigherItIs) {
  BuildScene("{Name: Flag, Template: templates/glimmet/attractions/flag.yaml}");
  const auto& field = Get<MeshRenderer>("Pan/World/Places/Flag/Cloth/Field");
  auto value = [&](const char* name) { return *field.GetOverrides().FindFloat(name); };
  // The middle case is halfway between the others: 5.85 lies midway between 3 and 8.7, as 0.185
  // does between 0.07 and 0.3, and -0.015 between -0.006 and -0.024.
  for (auto [height, amplitude, velocity] :
       {std::array{3.0f, 0.07f, -0.006f}, {5.85f, 0.185f, -0.015f}, {8.7f, 0.3f, -0.024f}}) {
    At("Pan/World/Places/Flag/Cloth").GetTransform().SetLocalPosition({0, height, 0});
    // Read before the frame, so that the difference is what a single frame adds to the phase.
    const float phase = value("_Phase");
    RunFrames();
    EXPECT_NEAR(value("_Amplitude"), amplitude, 1e-4);
    EXPECT_NEAR(value("_Phase") - phase, velocity, 1e-4);
  }
  // The strip has 20 parts of two triangles each, with 3 indices to a triangle. Extents are half
  // sizes, so 1.5 means a width of 3.
  EXPECT_EQ(field.GetMesh()->GetIndices().size(), 20u * 6);
  EXPECT_FLOAT_EQ(field.GetMesh()->GetBounds().Extents.X, 1.5f);
  // It gets longer while it is shown.
  auto& strip = Require<Glimmet::Spots::Flag::FlagMeshGenerator>(field);
  // The new width shows in the mesh only after the vertices and then the mesh are updated. The
  // number of indices stays the same, so the 20 parts are stretched and none are added.
  strip.SetWidth(4);
  strip.UpdateVertices();
  strip.UpdateMesh();
  EXPECT_EQ(field.GetMesh()->GetIndices().size(), 20u * 6);
  EXPECT_FLOAT_EQ(field.GetMesh()->GetBounds().Extents.X, 2);
}

}  // namespace
