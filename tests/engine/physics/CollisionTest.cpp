/*
 * Checks which beginnings, steps and ends of contact the two sides of a pair are told. Scenes are
 * built from text, Feelers note what they hear, and the notes are compared as strings, so that a
 * missing, doubled or misplaced notice shows. Objects are changed between steps and also from
 * inside a callback.
 */
#include "engine/physics/PhysicsRules.h"
#include "tests/engine/physics/PhysicsFixture.h"

using namespace Engine;

namespace {

struct CollisionTest : Testing::PhysicsFixture {
  // The ball is a part of the body above it, and falls 5 units.
  void BuildBallAndFloor() {
    Build(R"(
      Children:
        - {Name: Floor, Position: [0, -0.5], Components: {Engine.BoxCollider: {Size: [9, 1]}}}
        - Name: Body
          Position: [0, 5.5]
          Components: [Engine.RigidBody]
          Children: [{Name: Ball, Components: [Engine.CircleCollider]}])");
  }
};

TEST_F(CollisionTest, BothSidesHearTheImpactAsTheyFeelIt) {
  BuildBallAndFloor();
  Testing::Feeler &floor = Feel("Floor"), &body = Feel("Body"), &ball = Feel("Body/Ball");
  // A fall of 5 units ends at the root of 2 * 9.81 * 5, about 9.9. The floor hears the name Ball
  // and not Body, since a collision names the object of the collider, while the body above the
  // ball is told as well.
  Wait(2);
  EXPECT_EQ(floor.Heard + body.Heard + ball.Heard, "+Ball+Floor+Floor");
  EXPECT_NEAR(ball.Impact.Y, -9.9, 0.25);
  EXPECT_EQ(floor.Impact, -ball.Impact);
  EXPECT_NEAR(ball.Normal.Y, 1, 1e-4);
  EXPECT_NEAR(floor.Normal.Y, -1, 1e-4);
}

TEST_F(CollisionTest, APairBeginsAndEndsOnceWhateverEndsIt) {
  Physics::GetRules2D().Layers.Set(0, 7, false);
  // Each end looks its object up by path when it runs, so it works on the scene built anew for
  // each case.
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"collider off", [&] { Get<Collider>("Body/Ball").SetEnabled(false); }},
      {"object off", [&] { At("Body").SetActive(false); }},
      {"floor off", [&] { At("Floor").SetActive(false); }},
      {"body off", [&] { Body("Body").SetEnabled(false); }},
      {"kinematic", [&] { Body("Body").SetKinematic(true); }},
      {"layer", [&] { At("Body/Ball").SetLayer(7); }},
      {"no size", [&] { TransformOf("Body").SetLocalScale(Vector3()); }},
      {"moved", [&] { TransformOf("Body").SetPosition({50, 0}); }},
      {"destroyed", [&] { Destroy(&At("Body/Ball")); }},
      {"collider destroyed", [&] { Destroy(&Get<Collider>("Floor")); }}};
  for (const auto& [what, end] : cases)
    for (bool isInCallback : {false, true}) {
      BuildBallAndFloor();
      Testing::Feeler &floor = Feel("Floor"), &body = Feel("Body");
      if (isInCallback) body.React = end;
      Wait(2);
      if (!isInCallback) end();
      Wait(0.1f);
      EXPECT_EQ(floor.Heard + body.Heard, "+Ball-Ball+Floor-Floor") << what << isInCallback;
      Destroy(&At());
      Step();
    }
}

TEST_F(CollisionTest, APairLastsThroughChangesOfShapeAndThroughSleep) {
  BuildBallAndFloor();
  Testing::Feeler& ball = Feel("Body/Ball");
  Wait(1.5f);
  for (int i = 0; i < 20; ++i) {
    TransformOf("Body").SetLocalScale(Vector3(1 + 0.002f * static_cast<float>(i), 1, 1));
    // The body turns kinematic and back between two steps, so the pair must neither end nor begin
    // twice.
    Body("Body").SetKinematic(true);
    Body("Body").SetKinematic(false);
    Step();
  }
  Wait(1);
  Build("{Name: Water, Components: {Engine.BoxCollider: {IsTrigger: true}}}", &At());
  Testing::Feeler& water = Feel("Water");
  ball.Steps = 0;
  Step(10);
  EXPECT_FALSE(Body("Body").IsAwake());
  EXPECT_EQ(water.Steps, 10);
  // The ball counts two pairs a step, floor and water, for 10 steps, though its body sleeps.
  EXPECT_EQ(ball.Steps, 20);
  TransformOf("Water").SetPosition({3, 0});
  Step();
  EXPECT_EQ(ball.Heard, "+Floor(+Water)(-Water)");
  EXPECT_EQ(water.Heard, "(+Ball)(-Ball)");
}

TEST_F(CollisionTest, APooledThingSplashesOnceAndTouchesNothingWhereItLay) {
  Build(R"(
    Children:
      - {Name: Left, Position: [-0.5, -0.5], Components: [Engine.BoxCollider]}
      - {Name: Right, Position: [0.5, -0.5], Components: [Engine.BoxCollider]}
      - {Name: Scoop, Position: [0, 1], Components: [Engine.RigidBody, Engine.BoxCollider]})");
  int splashes = 0;
  // It lands on both boxes in one step. The first notice moves it away, so the second, still to
  // come, must be dropped.
  Feel("Scoop").React = [&] {
    ++splashes;
    At("Scoop").SetActive(false);
    At("Scoop").SetActive(true);
    TransformOf("Scoop").SetPosition({20, 0});
  };
  Wait(1);
  EXPECT_EQ(splashes, 1);
}

}  // namespace
