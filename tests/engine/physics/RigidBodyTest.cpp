/*
 * Runs small scenes through the physics steps and compares the outcome with values worked out by
 * hand. A test describes its objects as text for Build, reaches them by name through Body,
 * TransformOf or At, changes them, lets Step, Wait or RunFrames pass time, and then reads the
 * result. Called without a name, the same helpers give the root of what was built. Gravity belongs
 * to shared rules and not to a body, so the tests that depend on another value set it before they
 * build.
 */
#include "engine/drawing/Camera.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/physics/PhysicsRules.h"
#include "engine/physics/PoseInterpolation.h"
#include "engine/scene/Lookup.h"
#include "tests/engine/physics/PhysicsFixture.h"

using namespace Engine;

namespace {

using RigidBodyTest = Testing::PhysicsFixture;

TEST_F(RigidBodyTest, FallsWithoutCollidersByTheGravityOfTheRules) {
  Physics::GetRules2D().Gravity = {0, -20};
  Build("{Position: [3, 0, -2], Components: {Engine.RigidBody: {GravityScale: 0.5}}}");
  Body().SetVelocity({2, 0});
  // Fifty steps make one second here. The pull is -20 * 0.5 = -10, and a step changes the velocity
  // before the position, so the fall is 0.004 * (1 + ... + 50) = 5.1 and not the 5 of the exact
  // formula. X goes from 3 to 5, and Z must keep its -2.
  Step(50);
  EXPECT_NEAR(Body().GetVelocity().Y, -10, 1e-3);
  EXPECT_LT(Vector3::Distance(TransformOf().GetPosition(), {5, -5.1f, -2}), 0.01);
}

TEST_F(RigidBodyTest, ItsMassLiesInItsSolidColliders) {
  Physics::GetRules2D().Gravity = {};
  Build(R"(
    Position: [10, 0]
    Scale: [-2, 2]
    Components: {Engine.RigidBody: {Mass: 6, AngularDamping: 0}}
    Children:
      - {Name: Crate, Position: [1, 0], Components: [Engine.BoxCollider]}
      - {Name: Splat, Position: [5, 5], Components: {Engine.CircleCollider: {IsTrigger: true}}})");
  // The mirrored scale puts the crate at 10 - 2 * 1 = 8. Splat is a trigger and must not draw the
  // centre towards itself.
  EXPECT_LT(Vector2::Distance(Body().GetCenterOfMass(), {8, 0}), 1e-4);
  // A square with sides of 2 has the inertia 4.
  Body().ApplyImpulse({0, 6}, {9, 0});
  // The impulse of 6 acts on a mass of 6, which gives 1. Its lever is 9 - 8 = 1, so the spin is 6
  // * 1 / 4 = 1.5 radians per second.
  EXPECT_NEAR(Body().GetVelocity().Y, 1, 1e-4);
  EXPECT_NEAR(Body().GetAngularVelocity(), 1.5f * RadiansToDegrees, 0.01);
  // Two forces of -150 over one step of 0.02 s make an impulse of -6, which just undoes the one
  // above. If they acted again in the second or third step, the body would move off the other way.
  for (int i = 0; i < 2; ++i) Body().ApplyForce({0, -150}, {9, 0});
  Step(3);
  EXPECT_NEAR(Body().GetVelocity().Length(), 0, 1e-3) << "forces add up and act once";
  EXPECT_NEAR(Body().GetAngularVelocity(), 0, 0.01);
}

TEST_F(RigidBodyTest, ComesToRestInAConcaveRampAndWakesWhenThatGoes) {
  // The outline is concave and names the point [1, 0] twice, and both must be coped with. Its
  // floor lies at height 0, so a crate with half a side of 0.5 rests at 0.5.
  Build(R"(
    Children:
      - Name: Bowl
        Components:
          Engine.PolygonCollider:
            Points: [[-3, 3], [-2, 3], [-2, 1], [-1, 0], [0, 0], [1, 0], [1, 0], [2, 1], [2, 3], [3, 3], [3, -1], [-3, -1]]
      - {Name: Crate, Position: [0, 4], Components: [Engine.RigidBody, Engine.BoxCollider]})");
  Testing::Feeler& crate = Feel("Crate");
  Wait(2);
  EXPECT_NEAR(TransformOf("Crate").GetPosition().Y, 0.5, 0.03);
  EXPECT_FALSE(Body("Crate").IsAwake());
  EXPECT_EQ(Body("Crate").GetVelocity(), Vector2());
  // The crate sleeps by now, so moving what it lies on has to wake it. The new floor at -1 gives
  // the new height -0.5.
  TransformOf("Bowl").SetPosition({0, -1});
  Wait(2);
  EXPECT_NEAR(TransformOf("Crate").GetPosition().Y, -0.5, 0.03);
  // A scale of zero leaves nothing to lie on, and contact must end just as it did when the bowl
  // moved away.
  TransformOf("Bowl").SetLocalScale(Vector3());
  Wait(1);
  EXPECT_LT(TransformOf("Crate").GetPosition().Y, -4);
  EXPECT_EQ(crate.Heard, "+Bowl-Bowl+Bowl-Bowl");
}

TEST_F(RigidBodyTest, FallsWheneverItIsLetGoHoweverLongItWasHeldStill) {
  // Cancels the default gravity for a given number of steps and then does nothing more. The count
  // has no default and must be set before the first step.
  struct Hand : Component {
    void OnFixedStep() override {
      if (m_Steps-- > 0) m_Body->ApplyForce({0, 9.81f}, m_Body->GetPosition());
    }
    Engine::OnSelf<RigidBody> m_Body{this};
    int m_Steps;
  };
  // The second kind hangs on a hinge, and is held at its side.
  for (const char* joint : {"", "Engine.HingeJoint: {Anchor: [-1, 0]}, "}) {
    Build("{}");
    // Tries 40 moments of letting go, since a body that is held still may be falling asleep in
    // just that step. Even the last one has 11 of the 70 steps left to fall, enough to pass -0.05.
    for (int steps = 20; steps < 60; ++steps)
      Build("{Name: Held" + std::to_string(steps) + ", Components: {" + joint + "Engine.RigidBody: }}", &At())
          .AddComponent<Hand>()
          .m_Steps = steps;
    Step(70);
    for (int steps = 20; steps < 60; ++steps)
      EXPECT_LT(TransformOf("Held" + std::to_string(steps)).GetPosition().Y, -0.05f) << joint << steps;
    Destroy(&At());
    Step();
  }
}

TEST_F(RigidBodyTest, SleepsUnderAFeeblePushAndWakesWhenItsSurroundingsChange) {
  // The changes look up their objects by name when they are called, so one list serves the trees
  // that are built anew in each round.
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"appears", [&] { At("Wedge").SetActive(true); }},
      {"turns solid", [&] { Get<Collider>("Splat").SetTrigger(false); }},
      {"comes", [&] { TransformOf("Far").SetPosition({0, 0.5f}); }},
      {"gravity", [&] { Physics::GetRules2D().Gravity = {0, 3}; }}};
  for (const auto& [what, change] : cases) {
    // The last case alters the shared gravity, so each round starts by clearing it.
    Physics::GetRules2D().Gravity = {};
    Build(R"(
      Children:
        - {Name: Crate, Components: [Engine.RigidBody, Engine.BoxCollider]}
        - {Name: Ghost, Position: [5, 0], Components: [Engine.RigidBody]}
        - {Name: Wedge, Active: false, Position: [0, 0.5], Components: [Engine.CircleCollider]}
        - {Name: Splat, Position: [0, 0.5], Components: {Engine.CircleCollider: {IsTrigger: true}}}
        - {Name: Far, Position: [0, 9], Components: [Engine.CircleCollider]})");
    for (int i = 0; i < 30; ++i) {
      // Pushes only while the crate is awake, so that the test does not itself disturb a sleeping
      // body.
      if (Body("Crate").IsAwake()) Body("Crate").ApplyForce({0, 0.01f});
      Step();
    }
    EXPECT_FALSE(Body("Crate").IsAwake());
    EXPECT_FALSE(Body("Ghost").IsAwake());
    change();
    Step(10);
    // Gravity is judged by Ghost, which has no collider and can be moved by nothing else here. In
    // the other cases a circle overlaps the crate and must push it out, in either direction.
    const char* moved = Physics::GetRules2D().Gravity.Y > 0 ? "Ghost" : "Crate";
    EXPECT_GT(std::abs(TransformOf(moved).GetPosition().Y), 0.02f) << what;
    Destroy(&At());
    Step();
  }
}

TEST_F(RigidBodyTest, AKinematicBodyGoesWithItsParentUntilItIsLetGo) {
  Build(R"(
    Components: [Engine.RigidBody]
    Children: [{Name: Peg, Position: [1, 0], Components: [Engine.RigidBody]}])");
  Body("Peg").SetVelocity({5, 5});
  Body("Peg").SetKinematic(true);
  Body().SetAngularVelocity(90);
  Step(20);
  // The velocity of 5 given earlier must have no effect while the body is kinematic, though its
  // parent falls and turns.
  EXPECT_EQ(TransformOf("Peg").GetLocalPosition(), Vector3(1, 0));
  Vector2 start = Body("Peg").GetPosition();
  Body("Peg").SetVelocity({1, 0});
  Body("Peg").SetKinematic(false);
  Step(50);
  // It leaves with the velocity set just before, and not with that of its falling parent: in one
  // second it goes 1 aside and about 5 down.
  EXPECT_LT(Vector2::Distance(Body("Peg").GetPosition(), start + Vector2(1, -5)), 0.02);
}

// Notes where its object is while the frame is drawn.
struct Onlooker : Component {
  void Look() { Seen = GetTransform().GetPosition(); }
  Vector3 Seen;
};

TEST_F(RigidBodyTest, IsDrawnEvenlyBetweenItsStepsWithItsPassenger) {
  Time::SetFixedStep(1.0f / 30);
  Build(R"(
    Children:
      - {Name: Car, Components: {Engine.RigidBody: {GravityScale: 0}}, Children: [{Name: Seat, Position: [1, 0]}]}
      - {Name: Driver, Components: {Engine.RigidBody: {BodyType: Kinematic}}})");
  Body("Car").SetVelocity({6, 0});
  Body("Driver").SetCarrier(&Body("Car"));
  Onlooker& seat = At("Car/Seat").AddComponent<Onlooker>();
  Onlooker& driver = At("Driver").AddComponent<Onlooker>();
  for (Onlooker* onlooker : {&seat, &driver})
    DrawingSystem::Get().BeforeDrawing.Add<&Onlooker::Look>(*onlooker);
  // Moves the driver after the frame callbacks to where the seat is then, so that the drawn
  // position must be worked out through the carrier.
  struct Seater : Component {
    void OnLateFrame() override { GetTransform().SetPosition(Seat->GetPosition()); }
    Transform* Seat;
  };
  At("Driver").AddComponent<Seater>().Seat = &TransformOf("Car/Seat");
  RunFrames(2);
  for (int frame = 1; frame < 5; ++frame) {
    DrawingSystem::Get().RequestScreenshot([](const Texture&) {});
    RunFrames();
    // A frame is half a step, in which the car goes 0.1. It is drawn between its last two steps:
    // in frame 1 these are 0 and 0.2, so the car shows at 0.1 and the seat at 1.1.
    EXPECT_NEAR(seat.Seen.X, 1 + 0.1 * frame, 1e-4);
    EXPECT_NEAR(driver.Seen.X, seat.Seen.X, 1e-4);
    EXPECT_NEAR(PoseInterpolation::GetPosition(TransformOf("Car"), {1, 0}).X, seat.Seen.X, 1e-4);
    // The division is one of whole numbers, as the position moves on in every second frame only:
    // 0.2, 0.4, 0.4, 0.6.
    EXPECT_NEAR(TransformOf("Car").GetPosition().X, 0.2 * (1 + frame / 2), 1e-4) << "what scripts read";
  }
}

}  // namespace
