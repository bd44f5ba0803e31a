/*
 * Checks what a scene shows over time: the fades and the sun of day and night, particle effects,
 * water and rain. The tests set a time of day, play an effect or hand a piece about, let frames
 * pass, and read the result from renderer overrides, materials or emitters. Several look in the
 * middle of a change as well as at its end, because a jump and a fade end alike. Where effects
 * make copies of an emitter, the tests also look for copies that are left over.
 */
#include "playset/core/parallax/ParallaxProjector.h"
#include "playset/scene/effects/ParallaxParticles.h"
#include "playset/scene/rain/RainLayer.h"
#include "playset/scene/time/TimeStateManager.h"
#include "tests/playset/spots/SpotFixture.h"

using namespace Engine;

namespace KippoPlayset::Testing {

namespace {

using KippoPlayset::Time::TimeState;

struct SceneEffectTest : SpotFixture {
  void SetTime(TimeState time) { Get<KippoPlayset::Time::TimeStateManager>().SetTime(time); }
  // Reads the override on the renderer and not the material. A Color override must be there
  // already, because the result is dereferenced at once.
  float AlphaOf(const std::string& path) { return Part<Renderer>(path).GetOverrides().FindColor("Color")->A; }
  // Searches from the root of the built scene and not from the spot, so that a copy is found
  // wherever an effect has put it.
  std::vector<ParticleEmitter*> Emitters() { return At().GetComponentsInChildren<ParticleEmitter>(true); }
};

const std::string Sparkle =
    "KippoPlayset.Effects.ParallaxParticles: {ParticleSystem: templates/playset/effects/sparkle.yaml}";

TEST_F(SceneEffectTest, StarsFadeBothWaysAndGoOnAfterABreak) {
  BuildSpot("Template: templates/playset/spots/day-and-night.yaml");
  for (auto [time, alpha] : {std::pair{TimeState::Night, 1}, {TimeState::Day, 0}}) {
    SetTime(time);
    // After 20 frames the alpha must lie between 0.2 and 0.8, which a switch without a fade would
    // fail. After five more seconds it must be exactly at its end.
    RunFrames(20);
    EXPECT_NEAR(AlphaOf("Stars"), 0.5, 0.3);
    Wait(5);
    EXPECT_EQ(AlphaOf("Stars"), alpha);
  }
  SetTime(TimeState::Night);
  RunFrames(20);
  // The spot goes to sleep in the middle of the fade to night, and the time changes to day
  // meanwhile. Once awake it must neither stay half faded nor finish the old fade.
  Part().SetActive(false);
  SetTime(TimeState::Day);
  Part().SetActive(true);
  Wait(5);
  EXPECT_EQ(AlphaOf("Stars"), 0);
  EXPECT_NEAR(Part("Lights/Sun").GetTransform().GetPosition().Y, 3.9, 1e-3);
}

TEST_F(SceneEffectTest, ADuskThatTurnsRoundFadesBackWheneverItTurns) {
  BuildSpot("Template: templates/playset/spots/day-and-night.yaml");
  // Turns the dusk back after each number of frames from 1 to 90. At least 210 of the 300 frames
  // remain for the way back, and since a round ends at alpha 0, the next can start from there.
  for (int turn = 1; turn <= 90; ++turn) {
    SetTime(TimeState::Night);
    float alpha = 0, jump = 0;
    for (int frame = 0; frame < 300; ++frame) {
      if (frame == turn) SetTime(TimeState::Day);
      RunFrames();
      // The exchange stores the new alpha and returns the one of the frame before, so jump becomes
      // the largest change within a single frame.
      const float before = std::exchange(alpha, AlphaOf("Behind/NightSky"));
      jump = std::max(jump, std::abs(alpha - before));
    }
    EXPECT_LT(jump, 0.05) << "after " << turn << " frames";
    EXPECT_EQ(alpha, 0);
  }
}

TEST_F(SceneEffectTest, ASceneMayEndWhileTheSunIsTouched) {
  BuildSpot("Template: templates/playset/spots/day-and-night.yaml");
  RunFrames(2);
  // The finger takes the sun and is not lifted again. The whole scene then goes while the touch
  // lasts, and the next frame has to cope with that.
  Down(1, Part("Lights/Sun").GetTransform().GetPosition().XY());
  EXPECT_TRUE(Part<Core::Grabbable>("Lights/Sun").IsGrabbed());
  Destroy(&At());
  RunFrames();
}

TEST_F(SceneEffectTest, AVisitBeginsByDayWhateverTheLastOneLeftInAMaterial) {
  // The first visit leaves the alpha of the material at 1. The second builds from the same
  // material file and must find 0 before any frame has run.
  for (int visit = 0; visit < 2; ++visit) {
    Build(
        "Components: {KippoPlayset.Time.TimeStateManager: {}, Engine.MeshRenderer: {Materials: "
        "[materials/see-through.yaml]}, KippoPlayset.Time.TimeStateFader: {}}");
    AssetHandle<Material> material = Get<Renderer>().GetMaterial();
    EXPECT_EQ(material->GetColor().A, 0);
    SetTime(TimeState::Night);
    Wait(3);
    EXPECT_EQ(material->GetColor().A, 1);
    Destroy(&At());
    RunFrames();
  }
}

TEST_F(SceneEffectTest, ParticlesPanWithTheSceneAndClearUp) {
  BuildSpot("Components: {KippoUtils.Depth.Layer: {}, " + Sparkle + "}");
  auto& effect = Part<Effects::ParallaxParticles>();
  // Played twice in a row, so that the check for leftover emitters at the end covers a repeated
  // start too.
  effect.Play();
  effect.Play();
  RunFrames(2);
  ParticleEmitter& emitter = *effect.GetCurrentSystem();
  auto first = [&] { return emitter.ToScene(emitter.GetParticles()[0].Position); };
  Vector2 before = first();
  // Particles that are out already do not go along with the spot, but they do pan with the world:
  // a parallax position of 0.5 moves them 0.5 to the left. No frame runs between the two readings,
  // so their own flight does not blur the result.
  Part().GetTransform().SetLocalPosition({5, 5});
  Get<Parallax::ParallaxProjector>("Pan/World").SetParallaxPosition({0.5f, 0});
  EXPECT_THAT(first(), IsAt(before.X - 0.5f, before.Y));
  Wait(1.5f);
  EXPECT_TRUE(Emitters().empty());
}

TEST_F(SceneEffectTest, AnEffectWithoutALayerLeavesNoCopy) {
  // The scene of the test before without its Layer. Play must then report once and leave no
  // emitter behind.
  BuildSpot("Components: {" + Sparkle + "}");
  Part<Effects::ParallaxParticles>().Play();
  EXPECT_EQ(log.Take().size(), 1u);
  EXPECT_TRUE(Emitters().empty());
}

TEST_F(SceneEffectTest, AGiftGoesOnWithItsPieceAndIsReused) {
  BuildSpot(R"(Template: templates/playset/socket.yaml,
    Components: {KippoPlayset.Effects.ParallaxParticles: {ParticleSystem: ./Smoke}, KippoPlayset.Effects.ParticleGiver: {OnAttach: Give, ParallaxParticles: .}},
    Children: [{Name: Smoke, Active: false, Components: {KippoUtils.Depth.Layer: {}, Engine.ParticleEmitter: {Emission: {Duration: 1, Rate: 30}}}}])");
  Pieces::IPiece& piece = Put(SocketAt("It"));
  auto gifts = [&] { return piece.GetMoveable()->GetComponentsInChildren<Effects::ParallaxParticles>(); };
  Wait(0.6f);
  // Kept before the piece moves on, because afterwards the effect has another current system.
  ParticleEmitter* old = gifts().at(0)->GetCurrentSystem();
  SocketAt("Air").Attach(&piece);
  EXPECT_EQ(old->GetSceneObject().GetParent(), &Part());
  EXPECT_FALSE(old->IsEmitting());
  // The smoke lasts one second in all, and 0.6 of it was spent in the first socket. At 0.9 the new
  // emitter still runs, at 1.1 it has ended; a gift that began afresh would go on until 1.6.
  Wait(0.3f);
  EXPECT_TRUE(Ask<&ParticleEmitter::IsEmitting>(gifts()[0]->GetCurrentSystem()));
  Wait(0.2f);
  EXPECT_FALSE(Ask<&ParticleEmitter::IsEmitting>(gifts()[0]->GetCurrentSystem()));
  SocketAt("It").Attach(&piece);
  EXPECT_EQ(gifts().size(), 1u);
}

TEST_F(SceneEffectTest, AnEffectRunsUntilTheLastHoldEnds) {
  BuildSpot(
      R"(Components: {KippoUtils.Depth.Layer: {}, KippoPlayset.Effects.ParallaxParticles: {ParticleSystem: ./Smoke},
      KippoPlayset.Effects.ParticlesOnGrab: {GrabbableSockets: [A, B], TriggerOnGrab: Play, TriggerOnRelease: Stop}},
    Children: [{Name: Smoke, Active: false, Components: {KippoUtils.Depth.Layer: {}, Engine.ParticleEmitter: {Emission: {Loop: true, Rate: 30}}}}, )" +
      Shelf("A", {-3, 0}, "With: {Detacher: DetachOnPluck}") + "," +
      Shelf("B", {3, 0}, "With: {Detacher: DetachOnPluck}") + "]");
  auto isOn = [&] {
    return Ask<&ParticleEmitter::IsEmitting>(Part<Effects::ParallaxParticles>().GetCurrentSystem());
  };
  Put(SocketAt("It/A"));
  Put(SocketAt("It/B"));
  Down(0, {-3, 0.5f});
  Down(1, {3, 0.5f});
  // Two pieces are held and one is let go. The release asks for Stop, but the other hold must keep
  // the effect running.
  Up(0, {-3, 0.5f});
  EXPECT_TRUE(isOn());
  // Plucked, and still held.
  Move(1, {3, 3});
  RunFrames(2);
  // The finger still holds the piece, but the piece has left its socket, and the effect follows
  // holds on pieces in the two named sockets.
  EXPECT_FALSE(isOn());
}

TEST_F(SceneEffectTest, WaterWithoutSocketsWavesAndItsPhaseWraps) {
  BuildSpot(
      R"(Components: {KippoPlayset.Spots.Water.PondWaveDriver: {}, KippoPlayset.Spots.Water.PondWave: {Velocity: 0.3},
    Engine.MeshRenderer: {Mesh: pictures/demo/spots/pond.svg#water, Materials: [materials/water.yaml]}})");
  const auto phase = [&] { return *Part<Renderer>().GetOverrides().FindFloat("Phase"); };
  const float before = phase();
  RunFrames(4);
  // Four steps of 0.3 make 1.2, and the phase drops the whole turn, which leaves 0.2.
  EXPECT_NEAR(phase(), before + 0.2, 1e-4);
}

TEST_F(SceneEffectTest, RainFallsOnItsLineAndReusesItsDrops) {
  BuildScene(
      R"({Name: It, Template: templates/playset/spots/rain.yaml, Children: [{Name: Cloud, Position: [2, 3],
    Components: {KippoPlayset.Effects.Rain.RaindropEmitter: {Source: ../Pool, Destination: ..}}}]})");
  // Derives from Referable so that the event can keep a reference to it. The type has no name,
  // hence the decltype below.
  struct : Referable {
    void Hear(Vector2 point) { Points.push_back(point); }
    std::vector<Vector2> Points;
  } impacts;
  Part<Effects::Rain::RainLayer>().OnImpact.Add<&decltype(impacts)::Hear>(impacts);
  Wait(10);
  // More than 30 drops have landed, yet fewer than 20 exist, so drops must have been used again.
  // Each landed straight below the cloud, at x 2, and at the height of the spot.
  EXPECT_GT(impacts.Points.size(), 30u);
  EXPECT_THAT(impacts.Points, testing::Each(IsAt(2, 0)));
  EXPECT_LT(Part().GetComponentsInChildren<Effects::Rain::Raindrop>(true).size(), 20u);
}

}  // namespace

}  // namespace KippoPlayset::Testing
