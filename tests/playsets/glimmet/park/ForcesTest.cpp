/*
 * Sends forces through the park's small effects and checks what arrives at the other end. A
 * ForceLog stands in as the target and records each force; a test builds a scene, causes something
 * and then takes the log. The last test uses real pieces and sockets, where the result is a piece
 * that is smashed or thrown.
 */
#include "engine/particles/ParticleEmitter.h"
#include "playset/scene/effects/ParallaxParticles.h"
#include "playsets/glimmet/effects/DetachOnForce.h"
#include "playsets/glimmet/effects/ForceOnCollision1D.h"
#include "playsets/glimmet/effects/InputTimeGateOnForce.h"
#include "playsets/glimmet/effects/SplatOnForce.h"
#include "tests/playset/PieceFixture.h"

using namespace Engine;
using namespace Glimmet::Effects;
using KippoPlayset::Testing::IsAt;
using testing::ElementsAre;

namespace GlimmetTesting {

// Keeps each force in the order of arrival, so a test sees both their number and their sequence.
class ForceLog final : public Component, public virtual KippoPlayset::Core::IForceable {
 public:
  void ApplyForce(Vector2 force) override { Forces.push_back(force); }
  std::vector<Vector2> Forces;
};

}  // namespace GlimmetTesting

// Registers the class by name, so that the scenes' text can list it among the components.
ENGINE_CLASS(GlimmetTesting::ForceLog)

namespace {

struct ForcesTest : KippoPlayset::Testing::PieceFixture {
  std::vector<Vector2> Take(std::string_view path = {}) {
    // Empties the log as it hands it over, so each check sees only the forces since the one
    // before.
    return std::exchange(Get<GlimmetTesting::ForceLog>(path).Forces, {});
  }
};

TEST_F(ForcesTest, AStretchOfXTellsOnceOfEachEnteringAndLeaving) {
  Build(R"(
    Position: [10, 0]
    Components:
      GlimmetTesting.ForceLog:
      Glimmet.Effects.ForceOnCollision1D: {Moveable: Kart, Bounds: [-1, 2], Targets: [.], ForceDirectionOnExit: Left}
    Children: [{Name: Kart, Components: [KippoPlayset.Core.Moveable]}])");
  // The kart starts inside, at the object's own x, and this already sends two forces: the one for
  // leaving, then the one for entering.
  EXPECT_THAT(Take(), ElementsAre(IsAt(-0.25f, 0), IsAt(0, 2)));
  // The bounds are relative to the object at x = 10, so they reach from 9 to 12. The step from
  // 11.9 to 12.1 leaves them and sends one force; moving on to 13 sends no more.
  for (float x : {11.0f, 11.9f, 12.1f, 13.0f}) Get<KippoPlayset::Core::Moveable>("Kart").SetPosition({x, 0});
  EXPECT_THAT(Take(), ElementsAre(IsAt(-0.25f, 0)));
}

TEST_F(ForcesTest, AGateClampsAndDropsWhatComesTooSoon) {
  Build(R"(
    Components:
      GlimmetTesting.ForceLog:
      Glimmet.Effects.InputTimeGateOnForce: {ForceClamp: 1, InputCoolDown: 0.5, Targets: [".:ForceLog"]})");
  // The force of 3 is cut to length 1. The second comes after 0.2 seconds and is dropped. The
  // third comes 0.6 seconds after the first and passes, so a dropped force must not start the
  // cool-down again.
  for (auto [wait, force] : {std::pair{1.0f, Vector2(0, -3)}, {0.2f, {1, 0}}, {0.4f, {0.5f, 0}}}) {
    Wait(wait);
    Get<InputTimeGateOnForce>().ApplyForce(force);
  }
  EXPECT_THAT(Take(), ElementsAre(IsAt(0, -1), IsAt(0.5f, 0)));
}

TEST_F(ForcesTest, AnEffectEndsWithTheFirstOfTwoHolds) {
  const std::string seat = "Template: templates/playset/socket.yaml, With: {Detacher: DetachOnPluck}";
  BuildScene(
      R"({Name: It, Components: {KippoUtils.Depth.Layer: {}, KippoPlayset.Effects.ParallaxParticles: {ParticleSystem: ./Smoke},
      Glimmet.Effects.ParticlesOnGrab: {GrabbableSockets: [A, B], TriggerOnGrab: Play, TriggerOnRelease: Stop}},
    Children: [{Name: Smoke, Active: false, Components: {KippoUtils.Depth.Layer: {}, Engine.ParticleEmitter: {Emission: {Loop: true, Rate: 30}}}},
      {Name: A, Position: [-3, 0], )" +
      seat + "}, {Name: B, Position: [3, 0], " + seat + "}]}");
  const auto& effect = *At("Pan/World/Places/It").GetComponent<KippoPlayset::Effects::ParallaxParticles>();
  auto isOn = [&] { return Ask<&ParticleEmitter::IsEmitting>(effect.GetCurrentSystem()); };
  Put(SocketAt("It/A"));
  Put(SocketAt("It/B"));
  Down(0, {-3, 0.5f});
  Down(1, {3, 0.5f});
  EXPECT_TRUE(isOn());
  // Finger 1 still holds the piece in B, but the first release already stops the smoke.
  Up(0, {-3, 0.5f});
  EXPECT_FALSE(isOn());
}

TEST_F(ForcesTest, AnAnimationSendsAForceAtItsEvent) {
  Build(R"(
    Components:
      GlimmetTesting.ForceLog:
      Glimmet.Effects.ForceOnAnimationEvent: {Targets: [.], ForceMagnitude: [2, 2], Direction: Down}
      Engine.KeyframeAnimator:
        States:
          - {Name: Stamp, Duration: 1, Events: [{Time: 0.5, Calls: [{Target: ".:ForceOnAnimationEvent", Method: TriggerForce}]}]})");
  // The event lies at 0.5 seconds: nothing may come by 0.4, and exactly one force by 1.4. Both
  // ends of the magnitude are 2, so the force is always (0, -2).
  Wait(0.4f);
  EXPECT_THAT(Take(), ElementsAre());
  Wait(1);
  EXPECT_THAT(Take(), ElementsAre(IsAt(0, -2)));
}

TEST_F(ForcesTest, ABlockerHidesItsPartOfASensor) {
  BuildScene(R"({Name: Hole, Components: {Engine.BoxCollider: {Offset: [0, -1], Size: [4, 2]}}},
    {Name: Mole, Components: {KippoUtils.Depth.Layer: {}, GlimmetTesting.ForceLog: {}, Engine.BoxCollider: {Size: [2, 2]},
      Glimmet.Effects.BlockablePassiveTouchSensor: {Blocker: ../Hole},
      Glimmet.Effects.ForceOnBlockableTouch: {Targets: [.], ForceMagnitude: [3, 3], Direction: Right}}})");
  // The hole covers heights from -2 to 0 and the mole from -1 to 1. A touch at -0.5 is on both and
  // is blocked; one at 0.5 is on the mole alone and counts.
  Down(1, {0, -0.5f});
  EXPECT_THAT(Take("Pan/World/Places/Mole"), ElementsAre());
  Down(2, {0, 0.5f});
  EXPECT_THAT(Take("Pan/World/Places/Mole"), ElementsAre(IsAt(3, 0)));
}

TEST_F(ForcesTest, ToysAreThrownAndFoodAndLitterSmashed) {
  // Makes the text for one more kind of piece. What is passed as more is pasted in among its
  // fields and decides whether it counts as food or as litter.
  auto kind = [](std::string sku, std::string more) {
    return "{Template: templates/playset/kind.yaml, With: {SKU: " + sku +
           ", Drawing: pictures/cast/melon.svg, " + more + "}}";
  };
  BuildScene(
      Shelf("Anvil", {0, 0}, R"(Components: {Glimmet.Effects.SplatOnForce: {MinForce: 2, SplatLayer: .},
      Glimmet.Effects.DetachOnForce: {DestinationSocket: //Pan/World/Air, InputForceRange: [1, 3],
        LaunchForceOutputRange: [0.2, 0.4], LaunchAngleOutputRange: [90, 90]}})"),
      kind("Food", "IsEdible: true, Crumbs: ['#ff7b6b']") + "," + kind("Litter", "IsTrashable: true"));
  auto& anvil = SocketAt("Anvil");
  auto& splat = *anvil.GetComponent<SplatOnForce>();
  auto& detach = *anvil.GetComponent<DetachOnForce>();
  for (const char* sku : {"Food", "Litter"}) {
    SCOPED_TRACE(sku);
    Put(anvil, {}, sku);
    // Even a force of 100 must not throw food or litter, which is left for the splat.
    detach.ApplyForce({0, 100});
    // A force of exactly MinForce is not enough; 2.1 is, and the piece goes back to the supply.
    splat.ApplyForce({0, 2});
    EXPECT_FALSE(anvil.IsEmpty());
    splat.ApplyForce({0, 2.1f});
    EXPECT_EQ(Manager().GetInventorySupply(sku), 1);
  }
  auto& block = Put(anvil);
  // The block is neither food nor litter, so no force smashes it.
  splat.ApplyForce({0, 100});
  // Only the length of the force counts. 2 is the middle of 1 to 3, which gives the middle of 0.2
  // to 0.4, a speed of 0.3. The launch angle of 90 degrees points left, hence (-0.3, 0).
  detach.ApplyForce({0, -2});
  EXPECT_EQ(HolderOf(block), &SocketAt("Air"));
  EXPECT_THAT(block.GetMoveable()->GetVelocity(), IsAt(-0.3f, 0));
}

}  // namespace
